/*
 * Names the texts about soldiers and traps, from the army's overviews through training and
 * dismissal to promotion and militia. Each constant points to a literal that lives for the whole
 * run, so callers may keep the pointer and must not free it. The values are fixed at compile time,
 * so tables in other files can use them in their own initialisers without depending on start-up
 * order. The compiler catches a misspelt constant but not a misspelt key, so compare a changed key
 * with the ini file.
 */
#pragma once

// Names of the texts in assets/texts/army/barracks.ini
namespace Text {

// The army's overviews
inline constexpr const char* armyOverview = "108724";
inline constexpr const char* soldiersHeading = "102149";
inline constexpr const char* trapsHeading = "102185";
inline constexpr const char* yourSoldiers = "troops_soldiers_title";
inline constexpr const char* soldiersAndFoodExplained = "troops_upkeep_tip";
inline constexpr const char* trapsOnWall = "102188";
inline constexpr const char* soldiersAtHome = "103694";
inline constexpr const char* noSoldiersAtHome = "103695";
inline constexpr const char* noTrapsOnWall = "103696";
inline constexpr const char* homeAndMarchingExplained = "102150";

// Training
inline constexpr const char* youHaveAmount = "104907";
inline constexpr const char* trapCountOnWall = "102143";
inline constexpr const char* upgradeBuildingToLevel = "102119";
inline constexpr const char* soldierOpensAtLevel = "X000349";
inline constexpr const char* trapsExplained = "102466";
inline constexpr const char* trainingExplained = "Z000023";
inline constexpr const char* askGoldForTraps = "102180";
inline constexpr const char* othersStillInTraining = "102106";
inline constexpr const char* speedUpTraining = "101507";

// Details and dismissal
inline constexpr const char* soldierPower = "105034";
// Attack to upkeep take the unbroken run 103600 to 103606, while soldierPower above has 105034. A
// table of strengths should name the constants, since one step down from soldierAttack gives
// 103599 and not the power.
inline constexpr const char* soldierAttack = "103600";
inline constexpr const char* soldierDefence = "103601";
inline constexpr const char* soldierSpeed = "103602";
inline constexpr const char* soldierRange = "103603";
inline constexpr const char* soldierLoad = "103604";
inline constexpr const char* soldierHealth = "103605";
inline constexpr const char* soldierUpkeep = "103606";
inline constexpr const char* dismissSoldiers = "102135";
inline constexpr const char* tearDown = "102121";
inline constexpr const char* askToDismissSoldiers = "102317";
inline constexpr const char* askTearDownTraps = "102318";
// The values run against the order of the lines: this one is 102377 and askToDismissWounded below
// is 102376. Sorting the numbers without moving the names would exchange the two texts.
inline constexpr const char* askHowManyWounded = "102377";
inline constexpr const char* askToDismissWounded = "102376";

// Strengthening
inline constexpr const char* yourStone = "Z000004";
inline constexpr const char* highestSoldierLevel = "Z000005";
inline constexpr const char* soldiersNeedBarracksLevel = "Z000006";
inline constexpr const char* soldiersStrengthened = "Z000007";
// The letter is part of the key. Z000008 is this text, S000008 is explorationsLeftToday and
// X000008 is makeMaterialNow, so dropping it would turn three keys into one.
inline constexpr const char* soldiersReachedLevel = "Z000008";

// Promotion
inline constexpr const char* soldierPromotion = "X000086";
inline constexpr const char* askGoldForPromotion = "X000089";
inline constexpr const char* promoteForGold = "X000090";
inline constexpr const char* soldiersHaveHighestRank = "X000091";
inline constexpr const char* upgradeBarracksToPromote = "X000092";

// Speed-up items
inline constexpr const char* workBuildingTraps = "102357";
inline constexpr const char* workForging = "102373";
inline constexpr const char* workBrewing = "X000159";
inline constexpr const char* workCrafting = "S000191";
inline constexpr const char* speedUpSaves = "102457";
inline constexpr const char* speedUpFreeTime = "X000244";
inline constexpr const char* askToWasteTime = "101036";

// Militia
inline constexpr const char* militiaAreMissing = "militia_missing";
inline constexpr const char* militiaNeedMine = "militia_need_mine";
inline constexpr const char* militiaCanBeCalled = "militia_ready";

// For the layouts
inline constexpr const char* armySoldiers = "qsd0005";
inline constexpr const char* armyWounded = "qsd0006";
inline constexpr const char* armyMarches = "qsd0007";
inline constexpr const char* armySoldiersInCity = "qsd0008";
inline constexpr const char* armyFormation1 = "army_formation_1";
inline constexpr const char* armyFormation2 = "army_formation_2";
inline constexpr const char* marchesLeft = "102141";
// The soldier lines count from 0 to 4, while the formations above count from 1. For a zero-based
// index of 1 the keys are soldier_line_1, the cavalry, but army_formation_2.
inline constexpr const char* soldierLineInfantry = "soldier_line_0";
inline constexpr const char* soldierLineCavalry = "soldier_line_1";
inline constexpr const char* soldierLineArchers = "soldier_line_2";
inline constexpr const char* soldierLineSiegeEngines = "soldier_line_3";
inline constexpr const char* soldierLineReserve = "soldier_line_4";
inline constexpr const char* soldierLineIsEmpty = "soldier_line_empty";
inline constexpr const char* strengthenLevel = "strengthen_level";
inline constexpr const char* strengthenAttackBonus = "strengthen_bonus";
inline constexpr const char* strengthenSoldiers = "strengthen_button";
inline constexpr const char* trainingWood = "107511";
inline constexpr const char* soldierStrengths = "S000340";
inline constexpr const char* soldierStrengthArrows = "S000341";
inline constexpr const char* soldierStrengthsExplained = "X000109";
inline constexpr const char* chooseSpeedUpItem = "102358";
inline constexpr const char* noSpeedUpItems = "speed_up_no_items";

}  // namespace Text
