#pragma once

// Names of the texts in assets/texts/city/city_info.ini
namespace Text {

// The city's defence and its fall
inline constexpr const char* cityDefenceOfMaximum = "102170";
inline constexpr const char* askToExtinguishCity = "102334";
inline constexpr const char* cityOnFire = "102335";
inline constexpr const char* putOutCityFire = "102340";
inline constexpr const char* peopleMendWallFreely = "102343";
inline constexpr const char* repairBuilding = "115334";
inline constexpr const char* takeRevenge = "X000204";
inline constexpr const char* repairWallBeforeEnemies = "X000254";
inline constexpr const char* wallIsWhole = "X000255";
// Care.h already has repairWall with 102339. The longer name keeps the two apart, because one name
// in namespace Text can't stand for two keys.
inline constexpr const char* repairWallTitle = "X000256";
inline constexpr const char* noCityFire = "X000257";
inline constexpr const char* cityFireTakesDefence = "X000258";
// One of three similar names with separate keys: this is X000259, noCityFire is X000257 and
// nothingIsBurning in Care.h is 102344. Check the wording in the ini files before using one in
// place of another.
inline constexpr const char* cityIsNotBurning = "X000259";
inline constexpr const char* cityHasFallen = "X000283";
inline constexpr const char* cityFreeAgainIn = "X000285";
inline constexpr const char* fallenCityExplained = "X000286";
inline constexpr const char* goToAttackersPlace = "X000287";
inline constexpr const char* findEnemies = "X000288";
inline constexpr const char* lookForOtherCities = "X000289";

// Income
inline constexpr const char* incomeOfResource = "102134";
inline constexpr const char* incomeFromResearch = "102175";
inline constexpr const char* incomeFromVip = "102189";
inline constexpr const char* incomeFromBonuses = "102190";
inline constexpr const char* incomeNeedsCastleLevel = "102299";
inline constexpr const char* incomeFromBoosts = "102300";
inline constexpr const char* incomeFromBuildings = "102304";
// The income texts above have numbered keys and this one a word key, which says lord where the
// constant says talents. Search the ini file for income_from_lord to find its entry.
inline constexpr const char* incomeFromTalents = "income_from_lord";

// Buildings and ground
inline constexpr const char* askToCancelWork = "102195";
inline constexpr const char* hospitalBedsTotal = "102215";
inline constexpr const char* researchWorkDone = "102289";
inline constexpr const char* workIsDone = "102290";
inline constexpr const char* safeFromPlunder = "102497";
inline constexpr const char* constructionDone = "103679";
inline constexpr const char* buildingNeedsOtherRoom = "building_cannot_move";

// The wishing pool
inline constexpr const char* freeWishes = "102324";
inline constexpr const char* noWishesLeftToday = "102325";
inline constexpr const char* priceBeforeAmount = "102326";
inline constexpr const char* wishingPoolExplained = "102327";
inline constexpr const char* askToPayWishes = "102329";
inline constexpr const char* firstWishIsFree = "102330";
inline constexpr const char* gainedSilver = "102364";

// The port
inline constexpr const char* portChestsTakeTime = "105083";
inline constexpr const char* portChestsInOrder = "105084";
inline constexpr const char* portTimeCountedDaily = "105085";
// The keys 105082 to 105087 are spread over two groups: 105086 is openTimeChest and 105082 is
// timeChestsExplained, both under the layouts below. Numbers skipped here are therefore already in
// use.
inline constexpr const char* portChestNumber = "105087";

// The material workshop
inline constexpr const char* materialQueueIsFull = "111401";
inline constexpr const char* askForMaterialPlace = "135012";

// For the layouts
inline constexpr const char* armyUpkeep = "102125";
inline constexpr const char* buildingAllLevels = "102105";
inline constexpr const char* clearingGroundTakes = "102112";
inline constexpr const char* clearGround = "102113";
inline constexpr const char* askToSwapBuildings = "102369";
inline constexpr const char* moveBuilding = "104082";
inline constexpr const char* aboutBuilding = "qsd0004";
inline constexpr const char* tapToWish = "102323";
inline constexpr const char* claimGift = "105036";
inline constexpr const char* timeChestsExplained = "105082";
inline constexpr const char* openTimeChest = "105086";
inline constexpr const char* timeGiftHasArrived = "qsd0003";
inline constexpr const char* dragMaterialHere = "workshop_drag";

}  // namespace Text
