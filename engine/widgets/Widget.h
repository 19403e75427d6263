#pragma once

#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

#include <functional>

namespace engine {

/// What a finger does to a widget. The numbers are those that layouts and scripts use.
enum class TouchEvent { Began = 0, Moved = 1, Ended = 2, Cancelled = 3 };

/// A node that can be tapped by itself once touches are enabled. Texts, pictures and buttons are widgets.
class Widget : public Node {
public:
    using TouchHandler = std::function<void(Widget* sender, TouchEvent event)>;

    /// Ended means lifted inside the widget; lifted outside is Cancelled. A widget that is disabled or hidden lets the
    /// touch fall through.
    void setTouchHandler(TouchHandler handler);
    void setTouchEnabled(bool enabled);
    bool isTouchEnabled() const { return m_touchListener && m_touchListener->enabled; }
    void setSwallowsTouches(bool swallows);

    virtual void setEnabled(bool enabled);
    bool isEnabled() const { return m_enabled; }
    /// Whether a finger is on it.
    bool isHighlighted() const { return m_highlighted; }

    Vec2 getTouchBeganPosition() const { return m_touchBegan; }
    Vec2 getTouchEndPosition() const { return m_touchEnded; }

    /// Whether a place on the screen lies within the widget.
    virtual bool hitTest(Vec2 world) const;

protected:
    virtual void setHighlighted(bool highlighted) { m_highlighted = highlighted; }
    /// Called for every phase before the handler.
    virtual void onTouch(TouchEvent event, Touch* touch) {}

private:
    Ref<TouchListener> m_touchListener;
    TouchHandler m_handler;
    bool m_enabled = true;
    bool m_highlighted = false;
    Vec2 m_touchBegan, m_touchEnded;
};

}  // namespace engine
