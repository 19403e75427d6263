/*
 * Records on the tiles which towers reach them, draws the outlines of those reaches, and lets
 * towers shoot at marches. `initTowerRange` writes up to two towers into each tile, and
 * `onTowerAttack` looks only there, so a tower that hasn't been marked doesn't fire. Outlines are
 * separate from this: `addTowerRange` makes one, hidden, under the tower's index as its tag, and
 * `onShowTowerRange` turns them on for towers in view.
 */
#include "game/alliance/OwnAlliance.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapLayers.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/marches/Missiles.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr int noTower = -1;

/// Marks a tile as covered by a tower, or no longer. Other towers go on covering it.
void setCover(WorldCityInfo& tile, int tower, bool on) {
    // A second tower is held only beside a first. With 7 and then 9 marked, a tile has 7 first and
    // 9 second; when 7 goes, 9 moves up. Marking a tower twice changes nothing, and a third one
    // takes the place of the second.
    if (on && tile.firstTower == noTower) tile.firstTower = tower;
    if (on && tile.firstTower != tower) tile.secondTower = tower;
    if (!on && tile.secondTower == tower) tile.secondTower = noTower;
    if (!on && tile.firstTower == tower) tile.firstTower = std::exchange(tile.secondTower, noTower);
    tile.inTowerAttack = tile.firstTower != noTower;
}

bool isShotAt(const MarchInfo& march) {
    constexpr MarchMethodType spared[] = {MethodScout, MethodRallyJoin,      MethodReinforce,
                                          MethodType8, MethodVillageCollect, MethodFishing};
    return march.stateType != MarchState::Returning && !march.alliance.empty() &&
           std::ranges::count(spared, march.marchType) == 0;
}

/// Towers shoot at strangers who march against their alliance: `march.alliance` is the target's.
bool shootsAt(const WorldCityInfo* tower, const MarchInfo& march) {
    return tower && tower->cityType == WorldCityType::AllianceTower && tower->tower.ttstat == AllianceBuildingRef::Empty &&
           tower->territoryAllianceId == march.alliance && tower->territoryAbbr != march.allianceShortName;
}

}  // namespace

void AllianceAreas::initTowerRange(int index, bool on) {
    // Rounded down to an even number: a range of 5 gives a reach of 4, and a firing reach of 2, or
    // 5 by 5 tiles. A range below 2 makes the firing reach negative, which covers no tiles.
    int reach = world().territory.towerRange / 2 * 2;  // no other tower of the alliance may stand so near
    int firingReach = reach - 2;
    auto* tower = world().findTile(index);
    std::string alliance = on && tower ? tower->territoryAllianceId : "";
    for (auto* tile : tilesAround(index, -reach, reach)) {
        tile->inTowerRange = on;
        tile->towerAlliance = alliance;
    }
    for (auto* tile : tilesAround(index, -firingReach, firingReach)) setCover(*tile, index, on);
    if (!on) m_layers.m_towerRangeNode->removeChildByTag(index);
}

Node* AllianceAreas::createOutline(int reach, bool isOwn) {
    auto* outline = Node::create();
    auto addEdge = [&](int x, int y, Vec2 mirroring) {
        // Turns tile steps into the slanted view: with a reach of 2, the corner at 2, -2 lies four
        // half tiles to the right and level with the middle.
        Vec2 place{float(x - y) * WorldGeometry::halfTile.x, float(-x - y) * WorldGeometry::halfTile.y};
        auto* edge = MapPieces::picture(isOwn ? "ArrowTower_blue.png" : "ArrowTower_red.png", place);
        edge->setScale(mirroring.x, mirroring.y);
        outline->addChild(edge);
    };
    for (int along = -reach; along <= reach; ++along) {
        addEdge(-reach, along, {-1, 1});
        addEdge(reach, along, {1, -1});
        addEdge(along, reach, {-1, -1});
        addEdge(along, -reach, {1, 1});
    }
    return outline;
}

void AllianceAreas::addTowerRange(int index) {
    auto* ranges = m_layers.m_towerRangeNode;
    auto* tower = world().findTile(index);
    if (!tower || ranges->getChildByTag(index)) return;
    // Walks a copy, since `removeFromParent` changes the list of children.
    for (auto& range : std::vector(ranges->getChildren()))
        if (!world().findTile(range->getTag())) range->removeFromParent();

    bool isOwn = isOwnAlliance(tower->territoryAllianceId);
    auto* outline = createOutline(towerReach, isOwn);
    outline->setPosition(viewPointOf(*tower));
    outline->setVisible(false);
    ranges->addChild(outline, 0, index);
}

void AllianceAreas::onShowTowerRange(bool show) {
    constexpr int margin = 5;
    for (auto& range : m_layers.m_towerRangeNode->getChildren()) {
        auto* tower = world().findTile(range->getTag());
        range->setVisible(show && tower && WorldMapView::isInWinsize(m_view.getMap()->toWorld(viewPointOf(*tower)), margin));
    }
}

void AllianceAreas::onTowerAttack(Vec2 place, const MarchInfo& march) {
    auto* map = m_view.getMap();
    if (!isShotAt(march) || !WorldMapView::isInWinsize(map->toWorld(place), 1)) return;
    auto* ground = world().findTile(world().getIndexByPoint(map->getTilePointByViewPoint(place)));
    if (!ground || !ground->inTowerAttack) return;
    // The second tower is asked first, and the search ends with the first that may shoot, so one
    // tower at most fires per call.
    for (int index : {ground->secondTower, ground->firstTower})
        if (auto* tower = world().findTile(index); shootsAt(tower, march)) return onTowerAttackAnimation(*tower, place);
}

void AllianceAreas::onTowerAttackAnimation(const WorldCityInfo& tower, Vec2 target) {
    constexpr int arrows = 2;
    constexpr Vec2 loopholes{-50, 54};
    for (int arrow = 0; arrow < arrows; ++arrow)
        Arrow::create(m_layers.m_towerShotNode)
            ->attack(scattered(viewPointOf(tower) + loopholes, 20, 10), somewhereAround(target));
}
