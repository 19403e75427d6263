/*
 * Decides from the tile records that the world controller holds whether a thing may stand
 * somewhere. Small predicates build on each other, from open land to building land to the
 * alliance's active ground, and the public rules combine them with claims and distances. judge
 * then applies one such rule to each tile of a footprint. Nothing here changes state, so the rules
 * can be asked again on each redraw.
 */
#include "game/world/placing/PlacementRules.h"

#include "game/alliance/OwnAlliance.h"
#include "game/buildings/FunBuildController.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

const WorldCityInfo* tileAt(Vec2 point) { return world().findTile(world().getIndexByPoint(point)); }

bool isOpen(const WorldCityInfo& tile) { return tile.cityType == WorldCityType::Ground && tile.terrainType != "stop"; }
bool isNeutral(const WorldCityInfo& tile) { return tile.terrainType == "neutrally"; }
bool isBuildingLand(const WorldCityInfo& tile) { return isOpen(tile) && !isNeutral(tile); }
bool isOwnGround(const WorldCityInfo& tile) { return tile.inAreaRange && tile.inOwnArea; }
bool isHeldGround(const WorldCityInfo& tile) { return isBuildingLand(tile) && isOwnGround(tile) && tile.areaActive; }

// Searches a square around the centre and stops at the first hit: reach 4 means up to 9 by 9
// tiles. Tiles without a record are passed over.
bool isOwnGroundWithin(int reach, Vec2 centre) {
    for (int x = -reach; x <= reach; ++x)
        for (int y = -reach; y <= reach; ++y)
            if (auto* tile = tileAt(centre + Vec2{float(x), float(y)}); tile && isOwnGround(*tile)) return true;
    return false;
}

}  // namespace

bool PlacementRules::maySettle(const WorldCityInfo& tile) {
    constexpr float nearestRing = 10;
    // Claimed ground is allowed if it is the alliance's own. Ring 10 itself is allowed, ring 9 is
    // not.
    return isOpen(tile) && (!tile.inAreaRange || tile.inOwnArea) && WorldGeometry::ringOf(tile.cityPos) >= nearestRing;
}

bool PlacementRules::maySettleOnOwnGround(const WorldCityInfo& tile) { return maySettle(tile) && isOwnGround(tile); }

bool PlacementRules::mayHoldFortress(const WorldCityInfo& tile) {
    return isBuildingLand(tile) && !tile.inAreaRange && tile.territoryAllianceId.empty();
}

bool PlacementRules::mayHoldTower(const WorldCityInfo& tile) {
    // Only a tower range of the own alliance rules the tile out; another alliance's range does
    // not.
    return isHeldGround(tile) && !(tile.inTowerRange && isOwnAlliance(tile.towerAlliance));
}

bool PlacementRules::mayHoldStore(const WorldCityInfo& tile) {
    return isHeldGround(tile) && (tile.territoryAllianceId.empty() || isOwnAlliance(tile.territoryAllianceId));
}

bool PlacementRules::mayHoldBanner(const WorldCityInfo& tile) {
    // The banner's ground reaches bannerRange / 2 tiles, rounded down; one more finds ground that
    // merely adjoins it. A range of 7 reaches 3, so the search goes 4 tiles out.
    int reach = world().territory.bannerRange / 2 + 1;
    return isBuildingLand(tile) && !tile.inAreaRange && isOwnGroundWithin(reach, tile.cityPos);
}

bool PlacementRules::isCastleYoung() {
    constexpr int lastYoungLevel = 5;
    return city().getMainCityLv() <= lastYoungLevel;
}

std::vector<PlacementRules::Verdict> PlacementRules::judge(Vec2 mainTile, int side, Rule rule) {
    // The other tiles lie towards smaller coordinates: main tile (10, 10) also covers (9, 10), (9,
    // 9) and (10, 9).
    constexpr Vec2 steps[] = {{0, 0}, {-1, 0}, {-1, -1}, {0, -1}};
    std::vector<Verdict> verdicts;
    int good = 0, neutral = 0;
    for (Vec2 step : std::span(steps).first(side == 1 ? 1 : 4)) {
        auto* tile = tileAt(mainTile + step);
        verdicts.push_back({mainTile + step, tile && rule(*tile)});
        good += verdicts.back().isGood;
        neutral += tile && isNeutral(*tile);
    }
    // Four tiles that pass with two of them neutral all turn bad; with none or four neutral they
    // stay good. A single tile can't be mixed. If a tile has failed already, the verdicts stay as
    // they are, so that the bad tile shows.
    if (good == std::ssize(verdicts) && neutral > 0 && neutral < good)
        for (auto& verdict : verdicts) verdict.isGood = false;
    return verdicts;
}
