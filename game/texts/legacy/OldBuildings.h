/*
 * Holds the keys for the old city's buildings: their names, figures, and the captions that begin
 * with ring. The keys rise from the first constant to the last, which makes a number entered twice
 * easy to spot, so a new one is best put in its numeric place. The compiler accepts two constants
 * with the same key.
 */
#pragma once

// Names of the texts in assets/texts/legacy/old_buildings.ini
namespace Text {

// The buildings of the old city, their rings and popups.
inline constexpr const char* harbourName = "101023";
inline constexpr const char* ringMonthCard = "101283";
inline constexpr const char* hospitalIsHealing = "102114";
inline constexpr const char* outputPerHour = "102122";
inline constexpr const char* outputStore = "102123";
inline constexpr const char* builtOfPossible = "102167";
inline constexpr const char* buildingNextLevel = "102176";
inline constexpr const char* buildingNeedsCastleLevel = "102184";
inline constexpr const char* soldiersPerTraining = "102213";
inline constexpr const char* transportLoad = "102219";
inline constexpr const char* transportTax = "102220";
inline constexpr const char* drillGroundAttack = "102259";
inline constexpr const char* drillGroundAttackSpeed = "102260";
inline constexpr const char* trainingSpeed = "102264";
inline constexpr const char* ringUpgrade = "102270";
inline constexpr const char* ringStudy = "102275";
inline constexpr const char* ringTrain = "102276";
inline constexpr const char* ringBuildTraps = "102277";
inline constexpr const char* ringOverview = "102281";
// One letter pair separates this from ringBoost two constants on. The keys are 102291 and 102293,
// with ringCollect, 102292, between them.
inline constexpr const char* ringBoosted = "102291";
inline constexpr const char* ringCollect = "102292";
inline constexpr const char* ringBoost = "102293";
inline constexpr const char* askToBoostOutput = "102294";
inline constexpr const char* ringWish = "102328";
inline constexpr const char* ringForge = "102349";
inline constexpr const char* ringEquipment = "102350";
inline constexpr const char* forgingSpeed = "102362";
inline constexpr const char* steelSaved = "102363";
inline constexpr const char* eventHall = "102375";
inline constexpr const char* chooseSawmillFromList = "106033";
inline constexpr const char* chooseBarracksFromList = "106034";
inline constexpr const char* nextLevelOpens = "106047";
// A separate text from nextLevelOpens, 106047; the caller has to choose between them.
inline constexpr const char* givenLevelOpens = "106048";
inline constexpr const char* ringAllianceHelp = "108541";
inline constexpr const char* ringLottery = "111100";
inline constexpr const char* ringCrystalStore = "111652";
inline constexpr const char* ringDailyTasks = "133190";
// The trial's title is declared here, while the other keys of its run, from 137526 on, are in
// Trial.h.
inline constexpr const char* trialTitle = "137525";

}  // namespace Text
