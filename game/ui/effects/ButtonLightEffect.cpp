/*
 * Moves a light sprite across a clipping rectangle, which hides it beyond the button's edges.
 * `init` places the light out of sight on the left, and `playEffect` sends it to the right, pauses
 * and calls itself again.
 */
#include "game/ui/effects/ButtonLightEffect.h"

#include "engine/scene/Actions.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

constexpr float border = 20;  // of the button, where no light falls
constexpr float unitsPerSecond = 400;

}  // namespace

bool ButtonLightEffect::init(Size size, Color3 color, bool loop, float delay, int type) {
    m_delay = delay;
    m_bound = {size.width - border, size.height};
    // A button 220 wide leaves 200, which gives a sweep of 0.5 seconds.
    m_sweepTime = m_bound.width / unitsPerSecond;

    m_light = CCLoadSprite::createSprite(type == Large ? "ButtonLight_7.png" : "ButtonLight_6.png");
    m_light->setAnchorPoint({0, 0.5f});
    float height = m_light->getContentSize().height;
    if (type != Large && height > 0) m_light->setScale(m_bound.height / height);
    m_light->setOpacity(200);
    m_light->setPosition(-m_bound.width, m_bound.height / 2);
    setEffColor(color);

    m_clip = CCClipNode::create(int(m_bound.width), int(m_bound.height));
    // Shifted by half its size, so that this node's origin is the middle.
    m_clip->setPosition(-m_bound.width / 2, -m_bound.height / 2);
    m_clip->addChild(m_light);
    addChild(m_clip);

    if (loop) playEffect();
    else if (delay > 0) runAction(actions::sequence({actions::delay(delay), actions::call([this] { playEffect(); })}));
    return true;
}

void ButtonLightEffect::playEffect() {
    using namespace actions;
    // Ends a running sweep first, or two loops would move the same light.
    m_light->stopAllActions();
    m_light->setPosition(-m_bound.width, m_bound.height / 2);
    m_light->runAction(
        sequence({moveTo(m_sweepTime, {m_bound.width, m_bound.height / 2}), delay(m_delay), call([this] { playEffect(); })}));
}

void ButtonLightEffect::stopEffect() {
    // Also cancels a first sweep that is still delayed, since that delay runs on this node and not
    // on the light.
    stopAllActions();
    m_light->stopAllActions();
}

void ButtonLightEffect::setEffColor(Color3 color) {
    m_color = color;
    if (m_light) m_light->setColor(color);
}
