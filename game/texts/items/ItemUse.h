/*
 * Holds the keys for texts about using items, speeding things up and the lord's active skills. The
 * wording stays in the ini, so a new wording needs no change here. Compare these constants by
 * content: == on two const char* compares addresses, not characters.
 */
#pragma once

// Names of the texts in assets/texts/items/item_use.ini
namespace Text {

inline constexpr const char* useItem = "102137";
inline constexpr const char* buyAndUse = "104906";
inline constexpr const char* timeLeftTitle = "102159";
inline constexpr const char* freeSpeedUp = "103669";
inline constexpr const char* freeSpeedUpIn = "103670";
inline constexpr const char* lastMinutesAreFree = "103671";
inline constexpr const char* askToBuyMissing = "101320";
// Three questions about buying have three unrelated keys: 101320 above, 104919 here and 102371 for
// the resource. None can be derived from another.
inline constexpr const char* askToBuyItem = "104919";
inline constexpr const char* askToBuyResource = "102371";
inline constexpr const char* resourcesTitle = "104904";
inline constexpr const char* recallTroops = "104039";
inline constexpr const char* recallRally = "115191";
inline constexpr const char* nobodyToRecall = "nobody_to_recall";
inline constexpr const char* changePortrait = "104249";
inline constexpr const char* vipPointsOwned = "103010";
inline constexpr const char* activateVip = "103004";

// The lord's active skills
inline constexpr const char* useNow = "105460";
inline constexpr const char* learnThisSkill = "118006";
// Declared after 118006 although its key is 118005; swapping the two values to sort them would
// swap the texts.
inline constexpr const char* skillNotLearned = "118005";
inline constexpr const char* skillCoolDown = "105459";
inline constexpr const char* talentsNeedHigherLevel = "S000250";
inline constexpr const char* strongerEffectInForce = "101433";
inline constexpr const char* askToReplaceEffect = "101454";
inline constexpr const char* skillHarvestDone = "118001";
inline constexpr const char* skillRescueUsed = "118002";
inline constexpr const char* skillMusterUsed = "118003";

// The War of Kingdoms
inline constexpr const char* askToUseItem = "104955";
inline constexpr const char* askForItemInstead = "ckf_skill_with_item";

// Behind the number on a speed-up's badge
inline constexpr const char* shortMinutes = "105590";
// The key is two on from shortMinutes, 105590, so adding one to a unit's key does not lead to the
// next constant.
inline constexpr const char* shortDays = "105592";

// For the layouts
inline constexpr const char* otherWaysToSaveTime = "S000371";
inline constexpr const char* lordSkillsTitle = "118000";
inline constexpr const char* spendWinPoints = "138125";
inline constexpr const char* yourMarches = "138144";

}  // namespace Text
