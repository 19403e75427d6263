/*
 * Holds the keys for texts that go with sending soldiers out, whether to fight, explore, scout or
 * fish. Every constant is a pointer to a null-terminated string, so it can be passed as const
 * char* or turned into a std::string or std::string_view, which measures the length from the
 * terminator. Such strings can't be case labels, so code that picks between these texts has to
 * branch on a value of its own and name the constant in each branch.
 */
#pragma once

// Names of the texts in assets/texts/army/deploy.ini
namespace Text {

// Choosing the soldiers of a march
inline constexpr const char* sendSoldiers = "105150";
inline constexpr const char* sendMarch = "108536";
inline constexpr const char* sendReinforcements = "115176";
inline constexpr const char* chooseSoldiersFirst = "105112";
inline constexpr const char* rallyRoomLeft = "115194";
inline constexpr const char* askToSendGuards = "102193";
// This key has seven characters where the numbered ones around it have six. Code that cuts keys to
// six would ask for 310011 instead.
inline constexpr const char* attackCost = "3100112";
inline constexpr const char* powerOfArmyAndLord = "march_power";
inline constexpr const char* marchUpTo = "Z000026";
inline constexpr const char* dailyMonstersExplained = "Z000027";

// Formations
inline constexpr const char* formation1 = "103681";
inline constexpr const char* formation2 = "103682";
inline constexpr const char* firstFormationTitle = "103688";
inline constexpr const char* secondFormationTitle = "103689";
inline constexpr const char* formationSaved = "103683";
inline constexpr const char* formationWasTooLarge = "103684";
inline constexpr const char* formationIsEmpty = "103685";
inline constexpr const char* formationIsDamaged = "103686";
inline constexpr const char* noRoomForFormation = "103693";
// The numbers just before this one, 103694 to 103696, are soldiersAtHome, noSoldiersAtHome and
// noTrapsOnWall in Barracks.h.
inline constexpr const char* formationSoldiersAway = "103697";

// Monsters and bosses
inline constexpr const char* andMoreRewards = "105849";
inline constexpr const char* monsterKeepsWounds = "103050";
inline constexpr const char* beatLowerMonsterFirst = "103760";
inline constexpr const char* beatNamedMonsterFirst = "S000293";
inline constexpr const char* goblinHoarder = "139003";
inline constexpr const char* monsterAttacksLeftToday = "Z000032";
// The letter E is part of this key as S, X and Z are of others, so a test for those three letters
// would not recognise it.
inline constexpr const char* notEnoughStamina = "E100047";
inline constexpr const char* noAttemptsLeftToday = "S000009";
inline constexpr const char* tooLowForMonster = "S000279";
inline constexpr const char* callBossRally = "137447";
inline constexpr const char* findAllianceForBoss = "137448";

// Ruins
inline constexpr const char* ruinsToExplore = "108655";
inline constexpr const char* ruinsVanishIn = "108657";
// The four parts run from 108669 to 108672 in the order listed. A part index from 0 to 3 can be
// added to 108669, so 2 gives 108671, the vaults, but 4 would give 108673, which is
// explorationTimeLeft.
inline constexpr const char* ruinsGatehouse = "108669";
inline constexpr const char* ruinsHalls = "108670";
inline constexpr const char* ruinsVaults = "108671";
inline constexpr const char* ruinsCrypt = "108672";
inline constexpr const char* clearRuinsLevelFirst = "X000067";
inline constexpr const char* recommendedPower = "X000068";
inline constexpr const char* explorationsLeftToday = "S000008";
inline constexpr const char* tooLowToExplore = "X000273";
inline constexpr const char* ruinsVanishTooSoon = "X000055";
inline constexpr const char* exploringRuins = "108658";
inline constexpr const char* explorationTimeLeft = "108673";
inline constexpr const char* askToEndExploration = "108667";
inline constexpr const char* ruinsGuardsBeaten = "S000024";

// Shaking
inline constexpr const char* shakeCoordinates = "113104";
inline constexpr const char* shakeDistance = "113105";
inline constexpr const char* shakeToFindMonsters = "113100";
inline constexpr const char* shakeSoldiersAreIdle = "113101";
inline constexpr const char* shakeForTreasure = "113102";
inline constexpr const char* shakeInsteadOfSearching = "113103";
inline constexpr const char* shakeSomethingStirs = "113108";
inline constexpr const char* shakeAgainAndAgain = "113109";

// Scouting and fishing
inline constexpr const char* placeCoordinates = "108502";
inline constexpr const char* scoutsWayThere = "137425";
inline constexpr const char* noWoodForScouts = "108654";

// For the layouts
inline constexpr const char* quickTroopChoice = "105149";
inline constexpr const char* noSoldiersToChoose = "102151";
inline constexpr const char* soldiersGuardVillage = "S000015";
inline constexpr const char* formationExplained = "103690";
inline constexpr const char* saveChanges = "115035";
inline constexpr const char* leaveFormations = "formation_back";
inline constexpr const char* monsterToAttack = "qsd0028";
inline constexpr const char* attackMonster = "103701";
inline constexpr const char* searchNextMonster = "X000156";
inline constexpr const char* monsterMayDrop = "101452";
inline constexpr const char* bossRewards = "qsd0040";
inline constexpr const char* bossRewardsForAll = "137467";
inline constexpr const char* bossNeedsRally = "137468";
inline constexpr const char* ruinsTreasure = "S000351";
inline constexpr const char* ruinsExplained = "108656";
inline constexpr const char* callExplorersHome = "108660";
// Easily confused with shakeAgainAndAgain above, whose name looks closer to this key but whose
// value is 113109.
inline constexpr const char* shakeForNextMonster = "shake_again";
inline constexpr const char* scoutedPlaceHeldBy = "108563";
inline constexpr const char* sendScouts = "scout_send";
inline constexpr const char* castNets = "X000321";
inline constexpr const char* fishingExplained = "X000328";

}  // namespace Text
