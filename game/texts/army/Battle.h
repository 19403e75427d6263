/*
 * Lets code refer by name to the texts of battle replays, the campaign and its sweep. A constant
 * is just the key: whoever uses it has to look up the text and fill in any values that text asks
 * for. Because these are plain pointers, == on two of them compares addresses, so compare the
 * characters to find out whether two keys are equal.
 */
#pragma once

// Names of the texts in assets/texts/army/battle.ini
namespace Text {

// The replay
inline constexpr const char* battleTips = "X000108";
inline constexpr const char* skipBattle = "S000064";
inline constexpr const char* battlefieldIsYours = "S000066";
inline constexpr const char* stageTakenBeforeName = "X000062";
inline constexpr const char* stageTakenAfterName = "X000063";
inline constexpr const char* wearEquipment = "119002";
inline constexpr const char* battleAdviceTalents = "S000065";
inline constexpr const char* battleLosses = "battle_losses";
inline constexpr const char* namelessEnemy = "battle_enemy";

// The campaign
inline constexpr const char* campaignChapter = "S000048";
// The ten chapters take S000067 to S000076 in the order listed, so chapter n, counted from 1, has
// the number 66 + n: the fourth is 70, chapterAshenFields. An eleventh would give S000077, which
// is thisIsFirstChapter, so check the range before working out a key.
inline constexpr const char* chapterGreenMarches = "S000067";
inline constexpr const char* chapterDryHills = "S000068";
inline constexpr const char* chapterWhitePass = "S000069";
inline constexpr const char* chapterAshenFields = "S000070";
inline constexpr const char* chapterOutlawsVale = "S000071";
inline constexpr const char* chapterSeaOfSand = "S000072";
inline constexpr const char* chapterFrozenReach = "S000073";
inline constexpr const char* chapterBlightedMoor = "S000074";
inline constexpr const char* chapterLastMeadows = "S000075";
inline constexpr const char* chapterUsurpersWaste = "S000076";
inline constexpr const char* thisIsFirstChapter = "S000077";
inline constexpr const char* thisIsLastChapter = "S000078";
inline constexpr const char* clearThisChapterFirst = "X000066";
inline constexpr const char* stageAlreadyCleared = "X000056";
inline constexpr const char* clearEarlierStagesFirst = "X000057";
inline constexpr const char* openStageChestFirst = "X000058";
inline constexpr const char* stillLocked = "S000181";

// Its sweep
inline constexpr const char* sweepsToday = "S000266";
inline constexpr const char* noSweepsLeftToday = "S000267";
inline constexpr const char* sweepDuration = "S000268";
inline constexpr const char* stagesToSweep = "S000270";
inline constexpr const char* soldiersAreSweeping = "S000271";
inline constexpr const char* collectTrophies = "137539";

// For the layouts
inline constexpr const char* battleAdviceTitle = "battle_advice";
inline constexpr const char* leaveBattle = "battle_leave";
inline constexpr const char* replayBattle = "battle_again";
inline constexpr const char* backToCampaign = "battle_campaign";
inline constexpr const char* battleExplained = "battle_information";
inline constexpr const char* stageEnemies = "S000328";
inline constexpr const char* stageRewards = "S000329";
inline constexpr const char* fightStage = "campaign_fight";
inline constexpr const char* campaignRanking = "campaign_ranking";
inline constexpr const char* sweepStages = "campaign_sweep";
// Not the same text as stageRewards, which has S000329. Both are plain const char*, so the
// compiler can't notice when one is passed for the other.
inline constexpr const char* sweepRewards = "S000324";

}  // namespace Text
