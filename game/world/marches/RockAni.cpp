/*
 * Throws stones at a tile and shows its collapse when they land. `attack` times the flight so that
 * it ends at a given moment, `attack2` waits for the swing of the thrower instead; both end in
 * `land` and then remove the stone.
 */
#include "game/world/marches/RockAni.h"

#include "game/world/drawing/TileItems.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr int boulder = 4;

}  // namespace

RockAni::RockAni(Node* parent, int kind)
    : Missile(parent, kind == boulder ? "WarStone.png" : "world_stone_che.png"), m_kind(kind) {
    setScale(0.6f);
}

void RockAni::attack(Vec2 from, Vec2 to, int tile, float landsAfter) {
    Arc arc{std::clamp(longerSideOf(to - from) / 250, shortestFlight, 1.2f), m_kind == boulder ? 1.2f : 0.5f, {30, 160}};
    runAction(sequence(
        {delay(std::max(landsAfter - arc.seconds, 0.f)), flight(from, to, arc), call([=, this] { land(tile); }), removeSelf()}));
}

void RockAni::attack2(Vec2 from, Vec2 to, int tile, int side) {
    constexpr float swingSeconds = 1.5f;
    float distance = from.distance(to), seconds = std::clamp(distance / 350, shortestFlight, 0.8f);
    Vec2 bulge{side == 2 ? distance / 4 : -distance / 4, distance / 4};
    // Sides 2 and 4 fly in an arc, bent to opposite sides; others fly straight, and `bulge` goes
    // unused.
    auto* flies = side == 2 || side == 4 ? bezierTo(seconds, from + bulge, to + bulge, to) : moveTo(seconds, to);
    setPosition(from);
    setVisible(false);
    runAction(sequence({delay(swingSeconds), show(), flies, call([=, this] { land(tile); }), removeSelf()}));
}

void RockAni::land(int tile) {
    using enum BatchTagType;
    auto* view = WorldMapView::instance();
    if (!view) return;
    constexpr BatchTagType collapses[] = {CityCollapse1, CityCollapse2, CityCollapse3, TrebuchetCollapse};
    // Kinds below 1 count as 1, those above 4 as 4, so the index stays within 0 to 3.
    auto collapse = collapses[std::clamp(m_kind, 1, boulder) - 1];
    // Removed first, so that several hits on one tile don't pile up pieces.
    view->tileItems().delBatchItem(collapse, tile);
    view->tileItems().addBatchItem(collapse, tile);
}
