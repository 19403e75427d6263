#pragma once

#include "engine/base/Weak.h"
#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

#include <functional>

namespace engine {

class ScrollView;

/// Whether a node could be seen at a place on the screen: it and all above it are visible, and no scroll view cuts it off
/// there. Rows that listen to touches themselves ask this too.
bool isReachable(const Node* node, Vec2 world);

/// What a finger does to a widget. The numbers are those that layouts and scripts use.
enum class TouchEvent { Began = 0, Moved = 1, Ended = 2, Cancelled = 3 };

/// A node that can be tapped by itself once touches are enabled. Texts, pictures and buttons are widgets.
///
/// Within a scroll view a finger that drags scrolls, and the widget's touch is cancelled.
class Widget : public Node {
public:
    using TouchHandler = std::function<void(Widget* sender, TouchEvent event)>;

    /// Sets who hears of touches. Ended means lifted inside the widget; lifted outside is Cancelled. A widget that is disabled or
    /// hidden lets the touch fall through.
    void setTouchHandler(TouchHandler handler) { m_handler = std::move(handler); }
    void setTouchEnabled(bool enabled);
    bool isTouchEnabled() const { return m_touchListener && m_touchListener->enabled; }
    /// Sets whether a touch on the widget is kept from all behind it (the default).
    void setSwallowsTouches(bool swallows);
    /// Sets whether the widget is made for taps in quick succession, as minus and plus are. All others miss a tap right after
    /// another.
    void setTakesQuickTaps(bool takes);

    virtual void setEnabled(bool enabled) { m_enabled = enabled; }
    bool isEnabled() const { return m_enabled; }
    /// Whether a finger is on it.
    bool isHighlighted() const { return m_highlighted; }

    /// Whether a place on the screen lies within the widget.
    virtual bool hitTest(Vec2 world) const;

    // The widget's own touch handling, for those who pass a touch on.
    virtual bool onTouchBegan(Touch* touch);
    virtual void onTouchMoved(Touch* touch);
    virtual void onTouchEnded(Touch* touch);
    virtual void onTouchCancelled(Touch* touch);

protected:
    virtual void setHighlighted(bool highlighted) { m_highlighted = highlighted; }
    /// Hears of every phase before the handler.
    virtual void onTouch(TouchEvent event, Touch* touch) {}
    /// Whether a dragging finger is the widget's own business, as with a slider, and never scrolls what is around it.
    virtual bool keepsDrags() const { return false; }
    /// Hears that the mouse's wheel has turned over the widget. True when it has used that.
    virtual bool onWheel(float notches) { return false; }
    ScrollView* scrollViewAround() const;

private:
    bool covers(Vec2 place) const;
    void tell(TouchEvent event, Touch* touch);

    Ref<TouchListener> m_touchListener;
    TouchHandler m_handler;
    bool m_enabled = true;
    bool m_highlighted = false;
    bool m_swallows = true;
    bool m_takesQuickTaps = false;
    Ref<Touch> m_touch;  // the finger that presses
    Weak<ScrollView> m_scrollView;
};

}  // namespace engine
