/*
 * Lists the text keys for the menus of map tiles: the buttons, the reasons why an action is
 * refused, the questions asked before one goes ahead, and the placing of banners and bosses. The
 * header only names texts; the conditions behind a refusal or a question are decided by the code
 * that uses them. Similar names often stand for different keys here, so compare the strings before
 * merging any two.
 */
#pragma once

// Names of the texts in assets/texts/world/tile_menus.ini
namespace Text {

// The buttons of the tiles' menus
inline constexpr const char* tileMoveHere = "108719";
inline constexpr const char* tileCamp = "108720";
inline constexpr const char* tileDigTreasure = "S000296";
inline constexpr const char* tileBuild = "S000028";
inline constexpr const char* inviteToMove = "115285";
inline constexpr const char* tilePlaceBuilding = "115302";
inline constexpr const char* tileLord = "108721";
inline constexpr const char* tileHolder = "108742";
inline constexpr const char* tileAlliedLord = "108552";
inline constexpr const char* tileScout = "108722";
inline constexpr const char* tileAttack = "108723";
// There are separate keys for recalling: 108725 here, X000005 for recallFromVillage, and 108556
// for recallMarch in MarchMap.h.
inline constexpr const char* tileRecall = "108725";
inline constexpr const char* tileRally = "108726";
inline constexpr const char* tileEnterCity = "108727";
inline constexpr const char* tileReinforce = "108728";
inline constexpr const char* tileMyTroops = "108741";
inline constexpr const char* tileWar = "108739";
inline constexpr const char* appointToOffice = "110064";
inline constexpr const char* tileSpeedUp = "108558";
inline constexpr const char* allianceOrder = "115429";
inline constexpr const char* citySignature = "X000184";
inline constexpr const char* brandConqueredCity = "X000202";
// A very general name in a namespace shared by many headers. Where code has a using directive for
// Text, a local variable called details hides it, so Text::details is the clearer way to write it.
inline constexpr const char* details = "108730";
inline constexpr const char* tileGather = "115386";
inline constexpr const char* tileConquerVillage = "village_conquer";
inline constexpr const char* exploreRuins = "108731";
inline constexpr const char* tileFish = "X000319";
inline constexpr const char* tileCatch = "X000327";
inline constexpr const char* allianceBuildingDetails = "115331";
inline constexpr const char* allianceBuildingGarrison = "115333";
inline constexpr const char* territoryBuildingEffects = "115370";
inline constexpr const char* territoryBanners = "S000178";
inline constexpr const char* warehouseDeposit = "115452";
inline constexpr const char* warehouseWithdraw = "115456";
inline constexpr const char* villageGarrison = "X000003";
inline constexpr const char* artifactTitle = "S000011";
inline constexpr const char* putOutVillageFire = "X000013";
// Has its own key, 120153, and is not another name for details, which holds 108730.
inline constexpr const char* showDetails = "120153";
inline constexpr const char* recallFromVillage = "X000005";
// Not the same text as tileCamp, which holds 108720.
inline constexpr const char* campOnTile = "108632";

// Why nothing happens
inline constexpr const char* youngCityNearThrone = "108878";
inline constexpr const char* noCampPossibleHere = "108733";
inline constexpr const char* noWatchtowerForScouts = "S000107";
inline constexpr const char* lordIsUnderProtection = "108623";
inline constexpr const char* rallyNeedsAlliance = "115218";
inline constexpr const char* conqueredCityKeepsSignature = "X000203";
inline constexpr const char* tooLowToGather = "X000272";
inline constexpr const char* otherAllianceGathersHere = "S000056";
// Being too low is keyed by activity: X000272 for gathering, X000357 for fishing.
inline constexpr const char* tooLowToFish = "X000357";
inline constexpr const char* noRoomForTroops = "115403";
inline constexpr const char* attackNeedsAlliance = "X000140";
inline constexpr const char* scoutingNeedsAlliance = "X000143";
inline constexpr const char* superMineNeedsCastle = "115548";
// The super mine has its own refusal, 115548, so code has to test for that case before it falls
// back on this general one.
inline constexpr const char* gatheringNeedsCastle = "108666";
inline constexpr const char* warehouseHoldsNothing = "115478";
inline constexpr const char* caravanStillUnderway = "115522";
inline constexpr const char* alreadyMarchingToVillage = "X000024";
inline constexpr const char* noTroopsInVillage = "S000030";

// Questions
inline constexpr const char* askToEndProtection = "101438";
inline constexpr const char* askToAttackLootless = "103764";
inline constexpr const char* askToAttackNewcomer = "108792";
inline constexpr const char* askToAttackLord = "S000251";
// The attack questions form no series: this one is 105152, while the one about a newcomer is
// 108792 and the one about a lord S000251. If several conditions hold at once, the caller has to
// decide which question comes first.
inline constexpr const char* askToAttackStronger = "105152";
inline constexpr const char* askToAttackSlowly = "118008";
inline constexpr const char* confirmAttack = "105153";
inline constexpr const char* rallyMarch = "108582";
inline constexpr const char* askToRecallDiggers = "111503";
inline constexpr const char* askToRecallTroops = "110098";
inline constexpr const char* askToUseBucket = "S000099";
// Using and buying a bucket are separate questions, S000099 and S000100, so the caller has to know
// which of the two it is asking.
inline constexpr const char* askToBuyBucket = "S000100";

// Placing a banner or a boss
inline constexpr const char* bannerNumber = "S000082";
inline constexpr const char* bannersOfMaximum = "S000084";
inline constexpr const char* bannerExplained = "S000085";

// For the layouts
inline constexpr const char* newBanner = "S000049";
inline constexpr const char* allianceBannerTitle = "S000086";
inline constexpr const char* askHowToPayForBanner = "S000309";
inline constexpr const char* payWithAlliancePoints = "qsd0037";
// The two ways to pay for a banner have adjacent keys, qsd0037 for alliance points and qsd0038 for
// gold. Exchanging them would label each choice with the other's text without any compile error.
inline constexpr const char* payWithGold = "qsd0038";
inline constexpr const char* allianceBossTitle = "S000312";
// A key of words between two numbered ones, S000312 and S000313, so the boss texts can't be found
// by prefix alone.
inline constexpr const char* summonBossHere = "boss_call";
inline constexpr const char* askToSummonBoss = "S000313";

}  // namespace Text
