/*
 * Lists the keys of the texts about villages, first those for code and then those for the layouts.
 * The constants are `inline constexpr`, so any number of sources can include the header without a
 * source file to define them. `Text` is one namespace spread over several headers, so a name added
 * here must not be declared in another header that the same source includes.
 */
#pragma once

// Names of the texts in assets/texts/world/villages.ini
namespace Text {

inline constexpr const char* villagesExplained = "S000006";
inline constexpr const char* inspectVillageFromList = "S000029";
inline constexpr const char* manageVillage = "S000031";
inline constexpr const char* villageOutput = "S000038";
inline constexpr const char* villageStored = "S000039";
inline constexpr const char* collectFromVillage = "S000040";
inline constexpr const char* goToVillage = "S000041";
inline constexpr const char* villageStockExplained = "S000042";
inline constexpr const char* villageProsperityExplained = "S000043";
inline constexpr const char* villageCastleBonus = "village_castle_bonus";
inline constexpr const char* villageBuildings = "S000353";
inline constexpr const char* villageTroops = "S000354";
// Its counterpart for low prosperity is `villageProsperityIsLow`, much further down with key
// X000103, so the two have to be looked up separately when either changes.
inline constexpr const char* villageProsperityIsHighest = "X000011";
inline constexpr const char* villageInspectedShortlyAgo = "X000012";
inline constexpr const char* inspectVillage = "X000015";
inline constexpr const char* villageOfPlayer = "X000016";
inline constexpr const char* nextVillageVisit = "X000017";
inline constexpr const char* villagePartOutput = "X000019";
inline constexpr const char* villagePartArtifactTime = "X000020";
inline constexpr const char* villagePartStored = "X000021";
inline constexpr const char* villagePartDefence = "X000022";
inline constexpr const char* villagePartGuards = "X000023";
inline constexpr const char* garrisonTotal = "X000049";
inline constexpr const char* garrisonFallen = "X000050";
inline constexpr const char* noSoldiersGuardVillage = "X000053";
inline constexpr const char* villageIsUpgrading = "X000054";
// The six names from here on and the six explanations after them run in the same order, with keys
// six apart: X000069 is explained by X000075, and X000074 by X000080. A new part needs an entry in
// both runs.
inline constexpr const char* villageHall = "X000069";
inline constexpr const char* villageFields = "X000070";
inline constexpr const char* villageHouses = "X000071";
inline constexpr const char* villageBarn = "X000072";
inline constexpr const char* villagePalisade = "X000073";
inline constexpr const char* villageWatch = "X000074";
inline constexpr const char* villageHallExplained = "X000075";
inline constexpr const char* villageFieldsExplained = "X000076";
inline constexpr const char* villageHousesExplained = "X000077";
inline constexpr const char* villageBarnExplained = "X000078";
inline constexpr const char* villagePalisadeExplained = "X000079";
inline constexpr const char* villageWatchExplained = "X000080";
inline constexpr const char* noVillageSpeedUps = "X000081";
inline constexpr const char* villageProsperityIsLow = "X000103";
// The constant speaks of yield and its key of a resource title, so a search for one word misses
// the other. Only the string ties it to the ini file.
inline constexpr const char* villageYield = "village_resource_title";

// For the layouts
inline constexpr const char* askWhatMovesHere = "S000345";
inline constexpr const char* villageProsperity = "S000352";
inline constexpr const char* villagePlace = "S000356";
inline constexpr const char* villagePartNow = "S000358";
inline constexpr const char* villagePartNextLevel = "S000359";
inline constexpr const char* moveVillage = "Z000029";
inline constexpr const char* villageOwnerTitle = "108549";
inline constexpr const char* villageLevel = "qsd0055";
// This key isn't named after villages, unlike its neighbours, so look for other users of the
// string before changing the wording behind it.
inline constexpr const char* upgradeVillagePart = "building_clickbtn_upgrade";
inline constexpr const char* collectFromAllVillages = "village_collect_all";
inline constexpr const char* chooseVillageResource = "village_resource_hint";

}  // namespace Text
