/*
 * Lets layers behind views take touches and turn taps into an action. For the coloured layer,
 * onBegan decides whether the touch is taken and whether a tap would count, and onEnded then runs
 * the handler. Its listener follows the layer's time in the scene: onEnter switches it on and
 * onExit off.
 */
#include "game/ui/popups/ModelLayer.h"

#include "engine/input/EventDispatcher.h"
#include "engine/system/Clock.h"
#include "game/base/WindowSize.h"
#include "game/ui/popups/SecondTapGuard.h"

using namespace engine;

namespace {

constexpr int behindEverything = -99999;
constexpr double secondsToNotice = 0.45;  // that a view has come up

/// A restrained layer takes only touches that lie on it.
bool takes(const Node* layer, const Touch* touch, bool isRestrained) {
    return isNodeVisible(layer) && (!isRestrained || isTouchInside(layer, touch));
}

}  // namespace

bool isNodeVisible(const Node* node) {
    // Climbs to the root, as a visible node below a hidden one can't be seen. A null node passes
    // as visible.
    for (; node; node = node->getParent())
        if (!node->isVisible()) return false;
    return true;
}

bool isTouchInside(const Node* node, const Touch* touch) {
    // The bounding box is in the parent's coordinates, so the touch is converted into those and
    // not into the node's own.
    return node && node->getParent() && node->getBoundingBox().contains(node->getParent()->toNode(touch->getLocation()));
}

CCModelLayerColor* CCModelLayerColor::create() { return make<CCModelLayerColor>(); }

CCModelLayerColor::CCModelLayerColor() : ColorLayer(Color4(0, 0, 0, 60), windowSize()), m_listener(TouchListener::create()) {
    setLocalZ(behindEverything);
    m_listener->onBegan = [this](Touch* touch) {
        // Judged when the finger lands, not when it lifts: landing after 0.3 seconds and lifting
        // after 0.6 still does nothing. The touch is taken all the same.
        m_isTapMeant = Clock::shared().frameTime() - m_shownSince >= secondsToNotice && !ViewsStay::isOn();
        return takes(this, touch, m_restrained);
    };
    m_listener->onEnded = [this](Touch* touch) {
        if (!touch->isTap() || !m_isTapMeant || SecondTapGuard::shared().hasEndedWriting()) return;
        if (auto onTap = m_onTap) onTap(touch);  // a copy: the handler may set another
    };
    EventDispatcher::shared().addListener(m_listener, this);
}

CCModelLayerColor::~CCModelLayerColor() { EventDispatcher::shared().removeListener(m_listener); }

void CCModelLayerColor::setTouchPriority(int priority) {
    if (priority == 0) return;
    auto& dispatcher = EventDispatcher::shared();
    m_listener->swallows = true;
    // The listener is registered either by node or by number, so it has to be taken out before it
    // is added in the other way. The size of a negative priority makes no difference.
    dispatcher.removeListener(m_listener);
    if (priority < 0) dispatcher.addListener(m_listener, this);
    else dispatcher.addListener(m_listener, priority);
    // Keeps a layer that is not yet in the scene from taking touches before onEnter.
    m_listener->enabled = isRunning();
}

void CCModelLayerColor::onEnter() {
    m_listener->enabled = true;
    // Starts anew with each entry, so a layer that is shown again ignores early taps again.
    m_shownSince = Clock::shared().frameTime();
}
void CCModelLayerColor::onExit() { m_listener->enabled = false; }

CCModelLayerColor* createTouchMask(Vec2 centre, Size size, int opacity) {
    auto* mask = CCModelLayerColor::create();
    mask->setContentSize(size);
    // Turns the centre into the lower left corner: a centre of (100, 100) and a size of 60 by 40
    // give (70, 80).
    mask->setPosition(centre - Vec2{size.width / 2, size.height / 2});
    mask->setOpacity(opacity);
    mask->setTouchPriority(-10);  // any below 0
    return mask;
}

CCModelLayer::CCModelLayer() : m_listener(TouchListener::create()) {
    // There is no onEnded here, so a touch that is taken leads to no action.
    m_listener->onBegan = [this](Touch* touch) { return takes(this, touch, m_restrained); };
    EventDispatcher::shared().addListener(m_listener, this);
}
