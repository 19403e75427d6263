/*
 * Provides the keys for changing an alliance's texts, name, tag, recruitment, flag, language and
 * the names of its ranks and fortresses. The name and the tag follow one pattern: a label
 * beginning with allianceSetting, a prompt beginning with enterNew and a result ending in Changed.
 * The announcement departs from it, since its result is announcementSaved in AllianceEconomy.h.
 */
#pragma once

// Names of the texts in assets/texts/alliance/alliance_settings.ini
namespace Text {

inline constexpr const char* allianceSettings = "115032";

// Texts, name and tag
inline constexpr const char* allianceSettingAnnouncement = "X000181";
inline constexpr const char* allianceSettingIntroduction = "115046";
inline constexpr const char* allianceSettingName = "115048";
// Close numbers do not mean the same setting: 115065 is the prompt for the name, while 115064 is
// the result for the tag.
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

// For the layouts
inline constexpr const char* editText = "115034";
inline constexpr const char* confirmAllianceChange = "115061";
inline constexpr const char* recruitmentExplained = "115051";
inline constexpr const char* recruitmentOpen = "115052";
inline constexpr const char* recruitmentByApplication = "115053";
// The switch has its own words for open and closed. They are separate from recruitmentOpen,
// 115052, and recruitmentByApplication, 115053, so a new wording for one pair leaves the other as
// it was.
inline constexpr const char* recruitmentSwitchOpen = "alliance_switch_open";
inline constexpr const char* recruitmentSwitchClosed = "alliance_switch_closed";
inline constexpr const char* applicantRestrictions = "115508";
inline constexpr const char* applicantRestrictionsExplained = "115517";
inline constexpr const char* chooseAllianceEmblem = "115116";
inline constexpr const char* currentAllianceEmblem = "115117";
inline constexpr const char* newAllianceEmblem = "115118";
inline constexpr const char* chooseAllianceLanguage = "115238";
// The general names hide a narrower place: 115120 to 115122 lead up to rankNamesChanged, 115123,
// whereas fortressNamesChanged is far off at 115352.
inline constexpr const char* currentName = "115120";
inline constexpr const char* newName = "115121";
inline constexpr const char* newNamesExplained = "115122";

}  // namespace Text
