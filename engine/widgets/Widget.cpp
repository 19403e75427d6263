/*
 * Turns the touches of a listener into widget events, and shares them with the scroll view around.
 * A touch is offered to that view as it begins; m_touch then marks the finger that presses the
 * widget. Once the view drags, the press is cancelled and m_touch cleared, so the rest of the
 * touch goes to the view alone. Handlers hear of each phase through tell, after the widget's own
 * onTouch.
 */
#include "engine/widgets/Widget.h"

#include "engine/input/EventDispatcher.h"
#include "engine/widgets/ScrollView.h"

namespace engine {

// The node's own bounds are not tested, even if it is a scroll view: covers adds hitTest for that.
bool isReachable(const Node* node, Vec2 world) {
    for (const Node* above = node; above; above = above->getParent()) {
        // Every place on the screen would seem to lie within a node that is scaled to nothing.
        bool isNowhere = above->getScaleX() == 0 || above->getScaleY() == 0;
        if (!above->isVisible() || isNowhere) return false;
        auto* view = above == node ? nullptr : dynamic_cast<const ScrollView*>(above);
        if (view && view->clipsToBounds() && !view->hitTest(world)) return false;
    }
    return true;
}

void Widget::setTouchEnabled(bool enabled) {
    // The listener is made when touches are first enabled, and takes over what was set before.
    // Disabling later merely switches it off.
    if (!m_touchListener) {
        if (!enabled) return;
        m_touchListener = TouchListener::create();
        m_touchListener->swallows = m_swallows;
        m_touchListener->takesQuickTaps = m_takesQuickTaps;
        m_touchListener->onBegan = [this](Touch* touch) { return onTouchBegan(touch); };
        m_touchListener->onMoved = [this](Touch* touch) { onTouchMoved(touch); };
        m_touchListener->onEnded = [this](Touch* touch) { onTouchEnded(touch); };
        m_touchListener->onCancelled = [this](Touch* touch) { onTouchCancelled(touch); };
        m_touchListener->covers = [this](Vec2 place) { return covers(place); };
        m_touchListener->onWheel = [this](Vec2 place, float notches) { return covers(place) && onWheel(notches); };
        EventDispatcher::shared().addListener(m_touchListener, this);
    }
    m_touchListener->enabled = enabled;
}

void Widget::setSwallowsTouches(bool swallows) {
    m_swallows = swallows;
    if (m_touchListener) m_touchListener->swallows = swallows;
}

void Widget::setTakesQuickTaps(bool takes) {
    m_takesQuickTaps = takes;
    if (m_touchListener) m_touchListener->takesQuickTaps = takes;
}

bool Widget::hitTest(Vec2 world) const { return Rect({}, getContentSize()).contains(toNode(world)); }

ScrollView* Widget::scrollViewAround() const {
    for (Node* node = getParent(); node; node = node->getParent())
        if (auto* view = dynamic_cast<ScrollView*>(node)) return view;
    return nullptr;
}

bool Widget::covers(Vec2 place) const { return m_enabled && isReachable(this, place) && hitTest(place); }

// A handler may drop the last reference to the widget or set another handler. Hence the widget is
// kept, and a copy of the handler is called.
void Widget::tell(TouchEvent event, Touch* touch) {
    Ref<Widget> kept = this;
    onTouch(event, touch);
    if (auto handler = m_handler) handler(this, event);
}

bool Widget::onTouchBegan(Touch* touch) {
    if (!covers(touch->getLocation())) return false;
    auto* scrollView = keepsDrags() ? nullptr : scrollViewAround();
    m_scrollView = scrollView && scrollView->onTouchBegan(touch) ? scrollView : nullptr;
    if (m_scrollView && m_scrollView->isDragging()) return true;  // the finger has stopped it, and presses nothing
    m_touch = touch;
    setHighlighted(true);
    tell(TouchEvent::Began, touch);
    return true;
}

void Widget::onTouchMoved(Touch* touch) {
    if (auto kept = m_scrollView.keep()) {
        m_scrollView->onTouchMoved(touch);
        // From here on touch differs from m_touch, so later moves stop below and the end counts as
        // the view's drag, not as a press.
        if (touch == m_touch && m_scrollView->isDragging()) {
            m_touch = nullptr;
            setHighlighted(false);
            return tell(TouchEvent::Cancelled, touch);
        }
    }
    if (touch != m_touch) return;
    setHighlighted(hitTest(touch->getLocation()));
    tell(TouchEvent::Moved, touch);
}

void Widget::onTouchEnded(Touch* touch) {
    bool pressed = touch == m_touch;
    if (auto kept = m_scrollView.keep()) {
        // A tap is the widget's own, unless it shares its touches; a drag is the scroll view's.
        if (!pressed) m_scrollView->onTouchEnded(touch);
        else if (m_swallows) m_scrollView->onTouchCancelled(touch);
    }
    if (!pressed) return;
    // Cleared before the handler runs, so that whatever it starts finds the widget without a
    // finger.
    m_touch = nullptr;
    setHighlighted(false);
    // Asks covers and not just hitTest: a widget that was disabled, hidden or scrolled out of its
    // view under the finger gets Cancelled, even if the finger never moved.
    tell(covers(touch->getLocation()) ? TouchEvent::Ended : TouchEvent::Cancelled, touch);
}

void Widget::onTouchCancelled(Touch* touch) {
    if (auto kept = m_scrollView.keep()) m_scrollView->onTouchCancelled(touch);
    if (touch != m_touch) return;
    m_touch = nullptr;
    setHighlighted(false);
    tell(TouchEvent::Cancelled, touch);
}

}  // namespace engine
