/*
 * Keeps the text keys for the quest lists, reward lists, daily tasks, achievements and medals. The
 * constants are fixed at compile time and independent of each other, so their order in the header
 * has no effect.
 */
#pragma once

// Names of the texts in assets/texts/quests/quest_screens.ini
namespace Text {

// The quests
inline constexpr const char* mainQuest = "107528";
inline constexpr const char* sideQuest = "107529";

// Lists of rewards
inline constexpr const char* rewardListTitle = "qsd0043";
inline constexpr const char* winStageForChest = "133267";
inline constexpr const char* openChest = "137403";

// Daily tasks
inline constexpr const char* dailyTasksRenewIn = "133106";
inline constexpr const char* dailyTaskNeedsCastle = "133108";
inline constexpr const char* dailyChestWasOpened = "133192";
inline constexpr const char* dailyTaskDone = "133252";
inline constexpr const char* dailyTaskPoints = "133253";

// Achievements and medals
inline constexpr const char* achievementsTitle = "137400";
inline constexpr const char* medalsTitle = "137402";
inline constexpr const char* achievementClaimed = "137404";
inline constexpr const char* achievementNextStar = "achievement_next_star";
// The medal keys run from 137406 to 137408, but medalsTitle is 137402 and medalsExplained 137405,
// with achievement keys among them. A range of numbers therefore doesn't mark out the medals.
inline constexpr const char* medalNotEarned = "137406";
inline constexpr const char* medalNowWorn = "137407";
inline constexpr const char* medalNeedsAchievements = "137408";

// For the layouts
inline constexpr const char* questList = "X000189";
inline constexpr const char* allMainQuestsDone = "quests_all_main_done";
inline constexpr const char* noQuestsLeft = "107530";
// The key shares only the word "reward" with the constant's name, so searching the text file for
// the name won't find the entry; search for the string.
inline constexpr const char* rewardsComeWithLevel = "reward_list_vip";
inline constexpr const char* goToDailyTask = "108531";
inline constexpr const char* dailyTasksExplained = "133103";
inline constexpr const char* dailyPointsToday = "133105";
inline constexpr const char* achievementsTab = "137401";
inline constexpr const char* medalsExplained = "137405";

}  // namespace Text
