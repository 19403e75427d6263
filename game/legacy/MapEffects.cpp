/*
 * Small effects built from sprites and endless or self-ending actions, which run on without
 * further calls. The functions share no state of their own; only `takeHarvest` changes the game
 * state, by using up the waiting harvest text.
 */
#include "game/legacy/MapEffects.h"

#include "engine/scene/Actions.h"
#include "game/base/CCMathUtils.h"
#include "game/base/text/Rows.h"
#include "game/base/WindowSize.h"
#include "game/models/State.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <numbers>

using namespace engine;
using namespace engine::actions;

std::optional<MapEffects::Harvest> MapEffects::takeHarvest() {
    // The text is taken out of the state even if it cannot be read. "30|100|200" gives the seconds
    // "30", still as text, and the place (100, 200).
    auto harvest = fieldsIn<std::string, float, float>(std::exchange(state().harvestEffectName, {}), "|");
    if (!harvest) return {};
    auto& [seconds, x, y] = *harvest;
    return Harvest{seconds, {x, y}};
}

void MapEffects::pulse(Sprite& picture, Color3 color) {
    // Ends an earlier pulse so that two do not run at once; other actions on the picture end with
    // it.
    picture.stopAllActions();
    picture.runAction(repeatForever(sequence({tintTo(0.5f, color), tintTo(0.5f, white)})));
}

void MapEffects::stopPulse(Sprite& picture) {
    picture.stopAllActions();
    // Stopping can leave the picture half tinted, so the colour is reset.
    picture.setColor(white);
}

void MapEffects::addWatchGlow(Node& map, int z) {
    auto* glow = CCLoadSprite::createSprite("watch_golw.png");
    glow->setPosition(1462, 1745);
    // The left edge is the pivot, so the beam sweeps around its end and not its middle.
    glow->setAnchorPoint({0, 0.5f});
    glow->setScale(15, 3);
    map.addChild(glow, z);
    glow->runAction(repeatForever(rotateBy(4, 360)));
    glow->runAction(repeatForever(sequence({fadeTo(0.5f, 200), fadeTo(0.5f, 100)})));
}

void MapEffects::throwPiece(Node& layer, Vec2 from, float height, Piece piece, int direction) {
    constexpr const char* pictures[] = {"fly_money_%d.png", "fly_wood_%d.png", "fly_iron_%d.png"};
    auto* sprite = Sprite::create();
    CCCommonUtils::makeEffectSpr(sprite, pictures[piece - Coin], 8, 0.07f, CCMathUtils::getRandomInt(0, 7));
    sprite->setAnchorPoint({0.5f, 0.5f});
    sprite->setRotation(float(CCMathUtils::getRandomInt(0, 17) * 10 - 180));
    sprite->setPosition(from);
    layer.addChild(sprite);

    Size window = windowSize();
    float reach = height + float(CCMathUtils::getRandomInt(0, 5) * 15 - 45);
    // The angle is measured from straight up in steps of 15 degrees: direction 1 leans 15 degrees
    // right, direction 2 as far left.
    float angle = float(direction % 2 ? direction : -direction / 2) * std::numbers::pi_v<float> / 12;
    // Converted to the layer's space once, at the throw; panning afterwards does not correct the
    // flight.
    Vec2 target = piece == Ingot ? Vec2{} : layer.toNode({window.width * 0.8f, window.height * (piece == Coin ? 0.9f : 0.8f)});
    sprite->runAction(
        sequence({moveBy(0.3f, Vec2{std::sin(angle), std::cos(angle)} * reach), sineIn(moveTo(1, target)), removeSelf()}));
}
