#pragma once

// Names of the texts in assets/texts/quests/quests.ini
namespace Text {

// Kinds of quests, and the news of a finished one
inline constexpr const char* questKindBuildings = "107501";
inline constexpr const char* questKindMain = "107517";
inline constexpr const char* congratulationsTitle = "107502";
inline constexpr const char* questFinished = "107503";
inline constexpr const char* rewardIsWaiting = "107504";
inline constexpr const char* questKindPlain = "107505";
inline constexpr const char* questKindArmy = "107506";

// Rewards
inline constexpr const char* rewardNeedsNewVersion = "E100049";

}  // namespace Text
