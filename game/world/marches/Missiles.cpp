/*
 * Builds the flights of missiles as actions that bend, scale and fade them at once. `attack` wraps
 * such a flight in a short random delay and a removal, so an arrow needs no owner.
 */
#include "game/world/marches/Missiles.h"

#include "game/base/CCMathUtils.h"
#include "game/models/State.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr int aboveFigures = 3000;

}  // namespace

float Missile::longerSideOf(Vec2 way) { return std::max(std::abs(way.x), std::abs(way.y)); }

Vec2 scattered(Vec2 upperRight, int width, int height) {
    return upperRight - Vec2{float(state().getRand(0, width)), float(state().getRand(0, height))};
}

Missile::Missile(Node* parent, std::string_view picture) {
    setFrame(CCLoadSprite::getSF(picture));
    parent->addChild(this, aboveFigures);
}

void Missile::setPosition(Vec2 position) {
    // The picture turns along the step from the old place to the new. An unchanged place has no
    // direction, so the rotation stays.
    if (position != getPosition()) setRotation(90 - CCMathUtils::getAngle(getPosition(), position));
    Sprite::setPosition(position);
}

TimedAction* Missile::flight(Vec2 from, Vec2 to, const Arc& arc) {
    setPosition(from);
    setScale(arc.scale * 0.8f);
    setOpacity(0);
    float angle = std::atan2(to.y - from.y, to.x - from.x), time = arc.seconds;
    // A level flight bulges upwards only, a vertical one only sidewards: for an arrow 80 up or 20
    // aside.
    float aside = arc.bulge.x * std::sin(angle), up = std::abs(arc.bulge.y * std::cos(angle));
    return parallel({bezierTo(time, from + Vec2{-aside, up}, to + Vec2{aside, up}, to),
                     sequence({scaleTo(time / 4, arc.scale), scaleTo(time * 3 / 4, arc.scale, arc.scale / 2)}),
                     sequence({fadeIn(time / 18), delay(time * 15 / 18), fadeOut(time * 2 / 18)})});
}

void Arrow::attack(Vec2 from, Vec2 to) {
    // A longer side of 90 takes 0.5 seconds; below 36 the shortest flight holds.
    Arc arc{std::max(longerSideOf(to - from) / 180, shortestFlight), 0.5f, {20, 80}};
    runAction(sequence({delay(float(state().getRand(0, 20)) / 100), flight(from, to, arc), removeSelf()}));
}
