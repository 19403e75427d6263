/*
 * Shows a reward's picture over a darkened HUD, makes it bounce and then flies it to the bag.
 * addFlyRewardAnim adds the darkness and the node, the constructor starts the bounce, and the last
 * step of each sequence calls the next stage: fly, then end. The darkness is shared through its
 * tag, so rewards shown together don't darken the screen twice.
 */
#include "game/unopened/hud/FlyRewardPic.h"

#include "engine/scene/Actions.h"
#include "game/base/WindowSize.h"
#include "game/hud/UIComponent.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

constexpr int darknessTag = 90'001;

}  // namespace

void FlyRewardPic::addFlyRewardAnim(const std::string& type, Vec2 position, const std::string& picture, float delay) {
    if (!hud().getChildByTag(darknessTag)) {
        auto* darkness = CCModelLayerColor::create();
        darkness->setColor(black);
        darkness->setOpacity(200);
        darkness->setContentSize(windowSize());
        darkness->setAnchorPoint({0, 0});
        hud().addChild(darkness, 10'001, darknessTag);
    }
    // One layer above the darkness, which lies at 10'001.
    hud().addChild(create(type, position, picture, delay), 10'002);
}

FlyRewardPic::FlyRewardPic(const std::string&, Vec2 position, const std::string& picture, float delay)
    : m_picture(CCLoadSprite::createSprite(picture)), m_delay(delay) {
    using namespace actions;
    constexpr float step = 0.125f;
    m_picture->setPosition(position);
    addChild(m_picture);
    // Four steps of 0.125 seconds make half a second of bouncing; the caller's delay only starts
    // after it, in fly.
    m_picture->runAction(sequence({parallel({moveBy(step, {0, 100}), scaleTo(step, 1.5f)}), scaleTo(step, 1.2f),
                                   scaleTo(step, 1.4f), scaleTo(step, 1.2f), call([this] { fly(); })}));
}

void FlyRewardPic::fly() {
    using namespace actions;
    constexpr float flight = 0.5f;
    auto* bag = hud().m_store.get();
    // The bag's position is in its parent's space, so it goes through world space into this
    // node's. Without a bag in the scene the picture shrinks where it is.
    Vec2 target = bag && bag->getParent() ? toNode(bag->getParent()->toWorld(bag->getPosition())) : m_picture->getPosition();
    m_picture->setOpacity(255);
    m_picture->runAction(
        sequence({delay(m_delay), parallel({moveTo(flight, target), scaleTo(flight, 0.1f)}), call([this] { end(); })}));
}

void FlyRewardPic::end() {
    hud().removeChildByTag(darknessTag);
    removeFromParent();
}
