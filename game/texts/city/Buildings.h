#pragma once

// Names of the texts in assets/texts/city/buildings.ini
namespace Text {

// The level column of each building's table
inline constexpr const char* villageBoostEnded = "S000285";

// Why work on a building can't begin
inline constexpr const char* allWorkersAreBusy = "102152";
inline constexpr const char* trainingBlocksUpgrade = "102156";
inline constexpr const char* workBlocksUpgrade = "102157";
inline constexpr const char* woundedBlockUpgrade = "102158";
inline constexpr const char* otherBuildingsComeFirst = "102196";
inline constexpr const char* notEnoughResources = "102197";
inline constexpr const char* notEnoughItems = "102198";

// Work that is done
inline constexpr const char* productIsReady = "137480";
inline constexpr const char* buildingUpgraded = "102115";
inline constexpr const char* buildingBuilt = "102116";
inline constexpr const char* queueSoldiersReady = "102117";
inline constexpr const char* woundedAreWell = "103678";
inline constexpr const char* studyComplete = "105660";
inline constexpr const char* tradingGoodsReady = "S000282";
inline constexpr const char* alchemistItemReady = "S000283";
inline constexpr const char* forgeMaterialReady = "S000284";

// Work that was called off
inline constexpr const char* upgradeCancelled = "135000";
inline constexpr const char* trainingCancelled = "135001";
inline constexpr const char* constructionCancelled = "135002";
inline constexpr const char* researchCancelled = "135003";
inline constexpr const char* healingCancelled = "135004";
inline constexpr const char* halfCostIsBack = "102288";

// What a new level opens
inline constexpr const char* newSoldiers = "S000002";
inline constexpr const char* youCanTrain = "S000003";
inline constexpr const char* newBuilding = "S000004";
inline constexpr const char* youCanBuild = "S000005";

// A village yields something else
inline constexpr const char* villageNoticeTitle = "S000000";
inline constexpr const char* villageNowBrings = "S000001";

// For the layouts
inline constexpr const char* wishingPool = "building_428000";

}  // namespace Text
