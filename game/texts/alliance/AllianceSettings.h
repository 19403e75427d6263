#pragma once

// Names of the texts in assets/texts/alliance/alliance_settings.ini
namespace Text {

inline constexpr const char* allianceSettings = "115032";

// Texts, name and tag
inline constexpr const char* allianceSettingAnnouncement = "X000181";
inline constexpr const char* allianceSettingIntroduction = "115046";
inline constexpr const char* allianceSettingName = "115048";
inline constexpr const char* enterNewAllianceName = "115065";
inline constexpr const char* allianceNameChanged = "115084";
inline constexpr const char* allianceSettingTag = "115058";
inline constexpr const char* enterNewAllianceTag = "115059";
inline constexpr const char* tagPrecedesMemberNames = "115060";
inline constexpr const char* allianceTagChanged = "115064";

// Recruitment
inline constexpr const char* allianceSettingRecruitment = "115047";
inline constexpr const char* recruitmentRestrictionsSaved = "115520";

// Flag and emblem
inline constexpr const char* nothingHasChanged = "105228";
inline constexpr const char* flagNeedsHigherRank = "115257";

// Language
inline constexpr const char* allianceLanguageChanged = "115239";

// Names of ranks and fortresses
inline constexpr const char* rankNamesChanged = "115123";
inline constexpr const char* fortressNamesChanged = "115352";
inline constexpr const char* typeCustomName = "alliance_title_placeholder";

}  // namespace Text
