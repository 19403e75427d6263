/*
 * Supplies the keys for texts on healing, the wall and its fire, taxes and making items, as
 * compile-time constants without any behaviour. Some of these subjects go on in CityInfo.h, so
 * look in both headers before adding a name. The values are compiled into the files that include
 * this header, so a changed key takes effect there after they are rebuilt.
 */
#pragma once

// Names of the texts in assets/texts/army/care.ini
namespace Text {

// The table of a building's levels
inline constexpr const char* buildingByLevel = "102191";

// The hospital
inline constexpr const char* woundedOfCapacity = "102144";
inline constexpr const char* askGoldForHealing = "102315";
inline constexpr const char* healingExplained = "102316";
inline constexpr const char* woundedCount = "138097";
inline constexpr const char* kingdomWarHealingExplained = "138098";

// The wall
inline constexpr const char* cityWall = "102206";
// The keys 102331 to 102344 are divided between this header and CityInfo.h. For example, 102339 is
// repairWall here, 102340 is putOutCityFire there and 102341 is wallIsDamaged here again, so a
// number that looks free in one header may be taken in the other.
inline constexpr const char* cityBurnsWallWeakens = "102332";
inline constexpr const char* cityFireExplained = "102333";
inline constexpr const char* wallLosesDefence = "102337";
inline constexpr const char* cityBurnsForAnother = "102338";
inline constexpr const char* repairWall = "102339";
inline constexpr const char* wallIsDamaged = "102341";
inline constexpr const char* wallRepairs = "102342";
inline constexpr const char* nothingIsBurning = "102344";

// Taxes
inline constexpr const char* taxesAreReady = "S000286";
inline constexpr const char* collectTaxesEarly = "X000106";
inline constexpr const char* askToCollectEarly = "X000107";
inline constexpr const char* taxesDoneForToday = "X000339";

// Making items
inline constexpr const char* askToMakeInstantly = "102500";
// The key and the constant share no wording. Renaming the constant concerns C++ code alone, but a
// new key needs the same change in the ini file, or the lookup no longer matches.
inline constexpr const char* makeItemAtOnce = "building_clickbtn_speedup";
inline constexpr const char* brewNow = "qsd0014";
inline constexpr const char* brewItem = "qsd0015";
inline constexpr const char* askWoodForAlchemist = "S000020";
inline constexpr const char* makeGoods = "X000001";
inline constexpr const char* makeGoodsNow = "X000002";
inline constexpr const char* askWoodForTrading = "S000021";
inline constexpr const char* makeMaterial = "X000007";
inline constexpr const char* makeMaterialNow = "X000008";
inline constexpr const char* askWoodForForge = "S000022";

// For the layouts
inline constexpr const char* selectAll = "102145";
inline constexpr const char* healNow = "102146";
inline constexpr const char* nobodyIsWounded = "102284";
inline constexpr const char* woundedAreBeingHealed = "hospital_healing";
inline constexpr const char* kingdomWarHealingIsFree = "138081";
inline constexpr const char* peopleSleepSoundly = "102331";
inline constexpr const char* wallTimeLeft = "102336";
inline constexpr const char* taxesBring = "S000315";
inline constexpr const char* taxesPaidBy = "S000316";
inline constexpr const char* taxesInSilver = "S000317";
inline constexpr const char* taxesFromCastle = "S000318";
inline constexpr const char* taxesFromVillages = "S000319";
inline constexpr const char* taxesFromAlliance = "S000320";
inline constexpr const char* taxCollectionsLeft = "S000321";
inline constexpr const char* taxesReadyNow = "S000322";
inline constexpr const char* taxesIntroduction = "X000095";

}  // namespace Text
