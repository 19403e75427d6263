#include "game/world/marches/Missiles.h"

#include "game/base/CCMathUtils.h"
#include "game/models/State.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr int boulder = 4;
constexpr int aboveFigures = 3000;
constexpr float shortestFlight = 0.2f;

float longerSideOf(Vec2 way) { return std::max(std::abs(way.x), std::abs(way.y)); }

}  // namespace

Vec2 scattered(Vec2 upperRight, int width, int height) {
    return upperRight - Vec2{float(state().getRand(0, width)), float(state().getRand(0, height))};
}

Missile::Missile(Node* parent, std::string_view picture) {
    setFrame(CCLoadSprite::getSF(picture));
    parent->addChild(this, aboveFigures);
}

void Missile::setPosition(Vec2 position) {
    if (position != getPosition()) setRotation(90 - CCMathUtils::getAngle(getPosition(), position));
    Sprite::setPosition(position);
}

TimedAction* Missile::flight(Vec2 from, Vec2 to, const Arc& arc) {
    setPosition(from);
    setScale(arc.scale * 0.8f);
    setOpacity(0);
    float angle = std::atan2(to.y - from.y, to.x - from.x), time = arc.seconds;
    float aside = arc.bulge.x * std::sin(angle), up = std::abs(arc.bulge.y * std::cos(angle));
    return parallel({bezierTo(time, from + Vec2{-aside, up}, to + Vec2{aside, up}, to),
                     sequence({scaleTo(time / 4, arc.scale), scaleTo(time * 3 / 4, arc.scale, arc.scale / 2)}),
                     sequence({fadeIn(time / 18), delay(time * 15 / 18), fadeOut(time * 2 / 18)})});
}

void Arrow::attack(Vec2 from, Vec2 to) {
    Arc arc{std::max(longerSideOf(to - from) / 180, shortestFlight), 0.5f, {20, 80}};
    runAction(sequence({delay(float(state().getRand(0, 20)) / 100), flight(from, to, arc), removeSelf()}));
}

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
    auto collapse = collapses[std::clamp(m_kind, 1, boulder) - 1];
    view->tileItems().delBatchItem(collapse, tile);
    view->tileItems().addBatchItem(collapse, tile);
}
