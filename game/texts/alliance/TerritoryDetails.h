/*
 * Gives C++ names to the keys of texts about alliance buildings such as the fortress, tower,
 * warehouse and banner, so that code can ask for a text without spelling out its key. The
 * constants hold keys, not wording, which belongs to the ini file. There are no functions and no
 * changing state; many source files can include the header because an inline constant counts as
 * one definition across the program. The other text headers open the same namespace Text, so a
 * name used here must not be defined there with another key.
 */
#pragma once

// Names of the texts in assets/texts/alliance/territory_details.ini
namespace Text {

inline constexpr const char* resourceNotOpenYet = "115088";
// The four crew keys here run from 115317 to 115320, but crewOnTheWay has 115351. Counting on from
// the first crew would reach 115321 next, which is moreTroopsBuildFaster.
inline constexpr const char* crewBuilders = "115317";
inline constexpr const char* crewMenders = "115318";
inline constexpr const char* crewAttackers = "115319";
inline constexpr const char* crewGarrison = "115320";
inline constexpr const char* moreTroopsBuildFaster = "115321";
inline constexpr const char* fortressIsUnfinished = "115322";
inline constexpr const char* moreTroopsMendFaster = "115323";
inline constexpr const char* fortressIsDamaged = "115324";
inline constexpr const char* fortressIsAttacked = "115325";
inline constexpr const char* garrisonFightsAttackers = "115326";
inline constexpr const char* fortressIsUnguarded = "115327";
inline constexpr const char* sendToBuildFortress = "115328";
inline constexpr const char* sendToMendFortress = "115329";
inline constexpr const char* sendToGuardFortress = "115330";
inline constexpr const char* askToRemoveGarrisoned = "115344";
inline constexpr const char* crewOnTheWay = "115351";
inline constexpr const char* towerIsUnfinished = "115407";
inline constexpr const char* sendToBuildTower = "115408";
inline constexpr const char* sendToBuildWarehouse = "115447";
inline constexpr const char* warehouseLoadInAll = "115450";
inline constexpr const char* warehouseLoadToday = "115451";
inline constexpr const char* transferWarehouse = "115453";
inline constexpr const char* storedGoodsAreSafe = "115454";
inline constexpr const char* caravanBringsStoredGoods = "115457";
inline constexpr const char* transferYourCity = "115458";
inline constexpr const char* askToCloseWarehouse = "115459";
inline constexpr const char* askToRemoveWarehouse = "115460";
inline constexpr const char* warehouseIsUnfinished = "115468";
inline constexpr const char* warehouseTotalLoad = "115469";
inline constexpr const char* warehouseMembers = "115470";
inline constexpr const char* nobodyHasStoredAnything = "115471";
inline constexpr const char* withdrawOnlyOwnStores = "115472";
inline constexpr const char* warehouseMemberLoad = "115473";
inline constexpr const char* resourceSiteIsUnfinished = "115479";
inline constexpr const char* sendToBuildSite = "115480";
inline constexpr const char* gatherersCannotBeAttacked = "115481";
inline constexpr const char* sendToGather = "115482";
inline constexpr const char* towerEnemiesKilled = "115483";
inline constexpr const char* towerVictimLosses = "115484";
inline constexpr const char* towerShootsWithinRange = "115485";
inline constexpr const char* askToRemoveFortress = "115490";
inline constexpr const char* onlyLeaderRemovesFortress = "115492";
inline constexpr const char* sendToRaiseBanner = "115525";
inline constexpr const char* bannerIsUnfinished = "115526";
inline constexpr const char* bannerFliesFlag = "115527";
inline constexpr const char* sendToGuardBanner = "115528";
inline constexpr const char* onlyLeaderRemovesBanner = "115529";
inline constexpr const char* bannerIsUnguarded = "115530";
inline constexpr const char* bannerIsDamaged = "115531";
inline constexpr const char* bannerIsAttacked = "115532";
inline constexpr const char* sendToMendBanner = "115533";
// This key and the next start with a letter, so keys must stay strings and can't be kept as
// integers. The zeros count too: S000079 and S79 would be different keys.
inline constexpr const char* askToRemoveBanner = "S000079";
inline constexpr const char* buildingOnOwnGround = "X000178";

// For the layouts
inline constexpr const char* removeTerritoryBuilding = "115343";
inline constexpr const char* towerHasKilledNobody = "115486";

}  // namespace Text
