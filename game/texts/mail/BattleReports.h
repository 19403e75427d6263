/*
 * Holds the keys for reports on battles, sieges, scouting and exploration, and for the names of
 * the bonuses in war. Code that builds a report picks a constant for each row and passes it on as
 * a key; nothing here ties a bonus or a row to its text. That choice must be made by name, because
 * the numbers look regular in places and then break off, most of all among the bonuses.
 */
#pragma once

// Names of the texts in assets/texts/mail/battle_reports.ini
namespace Text {

// The head of a battle's report
inline constexpr const char* battleTeamOf = "105595";
inline constexpr const char* reportArmyWipedOut = "105583";
inline constexpr const char* reportDefendersWipedOut = "105581";
inline constexpr const char* sharedReport = "115281";
inline constexpr const char* resourcesWereProtected = "103765";
inline constexpr const char* sharingReportMustWait = "115276";
inline constexpr const char* sharedScouting = "115297";
inline constexpr const char* fetchingBattleReplay = "105534";

// Its sides
inline constexpr const char* reportTrapsLost = "105555";
inline constexpr const char* reportNoLoss = "105508";

// Its details
inline constexpr const char* reportAttackers = "105559";
// 105559 and 105560 are the two sides. The next number, 105561, is explorationReport further down
// and not a third side.
inline constexpr const char* reportDefenders = "105560";
inline constexpr const char* reportArrowTower = "102016";
inline constexpr const char* reportGenerals = "3000004";

// Monsters against a city
inline constexpr const char* siegeReportTitle = "133094";
inline constexpr const char* siegeMonstersWithdrew = "133081";
inline constexpr const char* siegeReportWavesBeaten = "133084";
inline constexpr const char* siegeReportPoints = "133095";
// The siege's keys are not in numeric order: the title is 133094, this one 133093, and the next
// 133057.
inline constexpr const char* siegeReportShareDestroyed = "133093";
inline constexpr const char* siegeReportFailedDefences = "133057";
inline constexpr const char* siegeReportMonsters = "133096";
inline constexpr const char* siegeReportSlain = "133097";
inline constexpr const char* siegeReportMonsterLosses = "133098";
inline constexpr const char* siegeReportPower = "133101";

// Runs of wins between kingdoms
inline constexpr const char* winningStreak = "138116";
inline constexpr const char* streakThronePoints = "138117";
inline constexpr const char* streakBattlePoints = "138118";
inline constexpr const char* streakExtraPoints = "138119";
inline constexpr const char* streakHasEnded = "138120";
// The five constants before this one run from 138116 to 138120; this one is 138154 and stands
// outside that run.
inline constexpr const char* streakNotByDefence = "138154";

// Bonuses in war
inline constexpr const char* warMarchSize = "113923";
inline constexpr const char* warInfantryAttack = "113927";
inline constexpr const char* warInfantryDefence = "113928";
inline constexpr const char* warInfantryHealth = "113929";
inline constexpr const char* warCavalryAttack = "113930";
inline constexpr const char* warCavalryDefence = "113931";
inline constexpr const char* warCavalryHealth = "113932";
inline constexpr const char* warArcherAttack = "113933";
// Breaks the pattern of attack, defence and health in a row. Infantry has 113927, 113928 and
// 113929, but for archers one more than the attack, 113933, gives 113934, while the defence is
// 121068. Do not compute a defence from its attack.
inline constexpr const char* warArcherDefence = "121068";
inline constexpr const char* warArcherHealth = "113935";
inline constexpr const char* warSiegeEngineAttack = "113936";
inline constexpr const char* warSiegeEngineDefence = "113937";
inline constexpr const char* warSiegeEngineHealth = "113938";
inline constexpr const char* warInfantryDamage = "113943";
inline constexpr const char* warCavalryDamage = "113944";
inline constexpr const char* warArcherDamage = "113945";
// The damage keys of infantry, cavalry and archers are 113943, 113944 and 113945. Counting on
// would give 113946, which is warTrapAttack; the siege engines have 113940.
inline constexpr const char* warSiegeEngineDamage = "113940";
inline constexpr const char* warTrapAttack = "113946";
inline constexpr const char* warSiegeAttack = "113948";
inline constexpr const char* warSiegeDefence = "113949";
// Far from warTrapAttack, 113946: like the archers' defence, this key begins with 121.
inline constexpr const char* warTrapDefence = "121052";
inline constexpr const char* warDamageReduction = "130020";
inline constexpr const char* warRallyAttack = "130024";
inline constexpr const char* warDamageDealt = "130025";
inline constexpr const char* warTowerAttack = "130026";

// What scouts have seen
inline constexpr const char* scoutedResources = "114126";
inline constexpr const char* scoutedStockAndOutput = "114127";
inline constexpr const char* scoutedCityNotBurning = "S000369";
// The opposite of the constant above has the next number, S000370 after S000369. A caller that
// mixes them up gets no error, just the contrary message.
inline constexpr const char* scoutedCityBurning = "S000370";
inline constexpr const char* scoutedDefenders = "105530";
inline constexpr const char* scoutedReinforcements = "105531";
inline constexpr const char* scoutedTraps = "105529";
inline constexpr const char* scoutsMissedDefenders = "S000109";
inline constexpr const char* scoutsMissedResearch = "S000111";
inline constexpr const char* scoutsMissedReinforcements = "S000112";
// Two sets of names need care here. scoutsMissedDefenders, S000109, and scoutedNoDefenders,
// S000113, are different texts, as are scoutsMissedReinforcements, S000112, and
// scoutedNoReinforcements, S000114. An empty list alone does not tell a caller which of the two
// applies.
inline constexpr const char* scoutedNoDefenders = "S000113";
inline constexpr const char* scoutedNoReinforcements = "S000114";
inline constexpr const char* scoutsMissedSoldierKinds = "X000136";
inline constexpr const char* scoutsMissedAlliesNames = "X000137";
inline constexpr const char* scoutedNoWarResearch = "X000138";
inline constexpr const char* campTakesNoReinforcements = "X000154";

// Explorers
inline constexpr const char* explorationReport = "105561";
inline constexpr const char* explorationReportGuardsBeaten = "S000025";
// X000125 and S000025 above differ in both letter and digits, though they belong to the same
// report.
inline constexpr const char* explorationSoldiersLost = "X000125";

// For the layouts
inline constexpr const char* reportDetails = "114114";
inline constexpr const char* reportSurvivorsTitle = "114113";
inline constexpr const char* reportStrengthLeft = "105539";
inline constexpr const char* reportFallen = "S000344";
inline constexpr const char* reportBonuses = "114140";
inline constexpr const char* reportTroops = "114123";
inline constexpr const char* cityCameUnderProtection = "105151";
// The partner of resourcesWereProtected, 103765, in the first group. The names differ in one word,
// and the keys in the last digit.
inline constexpr const char* resourcesAreProtected = "103766";

}  // namespace Text
