#pragma once

// Names of the texts in assets/texts/lord/lord.ini
namespace Text {

// Kinds of rewards
inline constexpr const char* rewardSilver = "105002";
inline constexpr const char* rewardWood = "105003";
inline constexpr const char* rewardIron = "105005";
inline constexpr const char* rewardExperience = "105115";

// The profile
inline constexpr const char* signatureChanged = "X000186";
inline constexpr const char* fallenCityBranded = "X000201";
inline constexpr const char* pictureNotAccepted = "4100005";

// Skills, talents and stamina
inline constexpr const char* staminaCannotBeBought = "E100046";

// News
inline constexpr const char* thanksForWatching = "114134";
inline constexpr const char* serverIsClosing = "E100069";

// For the layouts
inline constexpr const char* newLordLevel = "lord_new_level";

}  // namespace Text
