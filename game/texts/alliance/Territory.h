/*
 * Gathers the keys for building on the alliance's territory, for promoting the alliance and for
 * calling its boss. Tower, warehouse and resource site share a pattern: a purpose, a text that a
 * fortress is needed and a question where to place it, as in towerPurpose, towerNeedsFortress and
 * whereToPlaceTower. A further building of this sort needs the same three. The names of the
 * buildings themselves, such as allianceWarehouse, are in Alliance.h.
 */
#pragma once

// Names of the texts in assets/texts/alliance/territory.ini
namespace Text {

inline constexpr const char* needsLeaderOrOfficer = "115286";
inline constexpr const char* tapGroundForFortress = "115303";
inline constexpr const char* chooseFortressForGround = "115304";
inline constexpr const char* territoryDurability = "115345";
inline constexpr const char* askToRemoveBuilding = "115355";
inline constexpr const char* territoryEffects = "115371";
inline constexpr const char* allianceResourceSites = "115373";
inline constexpr const char* resourceSitePurpose = "115374";
inline constexpr const char* onlyOneResourceSite = "115375";
inline constexpr const char* resourceSiteRemaining = "115382";
inline constexpr const char* whereToPlaceSite = "115383";
inline constexpr const char* whereToPlaceFortress = "115384";
inline constexpr const char* allianceFortresses = "115392";
inline constexpr const char* cannotBePlacedNow = "115393";
inline constexpr const char* resourceSiteNeedsFortress = "115394";
inline constexpr const char* territoryNeedsMembers = "115395";
inline constexpr const char* territoryNeedsPower = "115396";
inline constexpr const char* territoryNeedsResearch = "115397";
inline constexpr const char* towerPurpose = "115404";
inline constexpr const char* towerNeedsFortress = "115405";
// The tower has two texts about fortresses, towerNeedsFortress, 115405, and this one, 115410. They
// name different conditions, so the caller has to test them apart.
inline constexpr const char* towerNeedsAnotherFortress = "115410";
inline constexpr const char* whereToPlaceTower = "115411";
inline constexpr const char* warehousePurpose = "115444";
inline constexpr const char* warehouseNeedsFortress = "115445";
inline constexpr const char* whereToPlaceWarehouse = "115446";
inline constexpr const char* warehouseContents = "115449";
inline constexpr const char* finishFortressFirst = "115523";
inline constexpr const char* whereToPlaceBanner = "115535";
inline constexpr const char* chooseBannerFlag = "115536";
inline constexpr const char* askToPromoteAlliance = "S000080";
inline constexpr const char* alliancePromotionRules = "S000081";
inline constexpr const char* territoryLimitReached = "S000091";
// The texts on effects run from S000116 to S000118. The next number, S000119, is
// historyTerritoryAttacked in Alliance.h, so a fourth text cannot simply continue the run.
inline constexpr const char* effectAtHighestLevel = "S000116";
inline constexpr const char* effectUnlockedAtTitle = "S000117";
inline constexpr const char* noEffectYet = "S000118";
inline constexpr const char* bannerOnResource = "S000301";
inline constexpr const char* bannerOnResourceHint = "S000302";
inline constexpr const char* fortressCanBePlaced = "S000366";
inline constexpr const char* bannersUnderConstruction = "S000367";
// The key of bossCallsUsedUp, territory_boss_calls_used, reads like the name of this constant, but
// this one holds S000368. Search for the key and the constant separately before changing either.
inline constexpr const char* bossCallsUsed = "S000368";
inline constexpr const char* allianceCannotBePromoted = "X000110";
inline constexpr const char* allianceAtHighestLevel = "X000144";
// Banners have several similar names: this one, bannersUnderConstruction, S000367, and
// finishBannersFirst, whose key is territory_banners_unfinished. Each is a text of its own.
inline constexpr const char* bannersBuiltAtOnce = "X000169";
inline constexpr const char* allianceBoss = "X000260";
inline constexpr const char* bossCallsToday = "X000262";
inline constexpr const char* summonAllianceBoss = "X000263";
inline constexpr const char* fortressNeedsAlliancePoints = "X000364";
inline constexpr const char* allianceHasAllBanners = "Z000030";
inline constexpr const char* bannersOfAlliance = "qsd0054";
inline constexpr const char* finishBannersFirst = "territory_banners_unfinished";
inline constexpr const char* bossCallsUsedUp = "territory_boss_calls_used";
inline constexpr const char* allianceBossPurpose = "territory_boss_tip";

// For the layouts
inline constexpr const char* territoryEffectsExplained = "115372";
inline constexpr const char* viewTowersAlliance = "115385";
inline constexpr const char* fortressConditionsExplained = "115398";
inline constexpr const char* askWhereCityMoves = "115422";
inline constexpr const char* moveIntoTerritory = "115423";
inline constexpr const char* moveNextToLeader = "115424";
inline constexpr const char* territoryBuildingFinished = "S000176";
inline constexpr const char* fortressExplained = "S000308";
// Three constants name the territory in general: this one, allianceTerritoryName, 115357, in
// Alliance.h, and territoryOfAlliance, 115301, in AllianceHome.h. Changing one key leaves the
// other two as they are.
inline constexpr const char* allianceTerritoryTitle = "S000333";
inline constexpr const char* territoryRequirements = "S000334";
inline constexpr const char* bannerCount = "qsd0033";
// Tower durability has its own label beside territoryDurability, 115345. The three tower labels
// run from qsd0034 to qsd0036.
inline constexpr const char* towerDurability = "qsd0034";
inline constexpr const char* towerTroops = "qsd0035";
inline constexpr const char* towerDistance = "qsd0036";
inline constexpr const char* territoryAllianceLevel = "qsd0039";

}  // namespace Text
