/*
 * Turns the touches of one swallowing listener into callbacks. `begin` decides whether a touch is
 * taken, and `tell` passes on its later steps, even when the finger has left the area.
 */
#include "game/unopened/ui/controls/ButtonNode.h"

#include "engine/input/EventDispatcher.h"
#include "game/ui/popups/ModelLayer.h"

using namespace engine;

ButtonNode* ButtonNode::create(Size size) {
    auto* button = make<ButtonNode>();
    button->setTouchSize(size);
    return button;
}

ButtonNode::ButtonNode() {
    auto* listener = TouchListener::createSwallowing();
    listener->onBegan = [this](Touch* touch) { return begin(touch); };
    listener->onMoved = [this](Touch* touch) { tell(m_moved, touch); };
    listener->onEnded = [this](Touch* touch) { tell(m_ended, touch); };
    listener->onCancelled = [this](Touch* touch) { tell(m_cancelled, touch); };
    EventDispatcher::shared().addListener(listener, this);
}

bool ButtonNode::isTouchInNode(const Touch* touch) const {
    if (!getParent()) return false;
    // The offset is measured in the parent's space, where the position lies, so the node's own
    // scale doesn't count. A size of 100 by 40 takes offsets below 50 and 20.
    Vec2 way = getParent()->toNode(touch->getLocation()) - getPosition();
    return std::abs(way.x) < getTouchSize().width / 2 && std::abs(way.y) < getTouchSize().height / 2;
}

bool ButtonNode::begin(Touch* touch) {
    if (!isNodeVisible(this)) return false;
    // A full callback gets the touch before the area is tested, so it must test that itself if it
    // matters.
    if (auto decide = m_touchBegan) return decide(this, touch);
    if (!isTouchInNode(touch)) return false;
    if (auto told = m_doBegin) told(true);
    return true;
}

void ButtonNode::tell(Step step, Touch* touch) {
    if (step.full) step.full(this, touch);
    else if (step.brief) step.brief(isTouchInNode(touch));
}
