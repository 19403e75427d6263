#pragma once

#include "engine/widgets/Widget.h"

#include <functional>
#include <vector>

namespace engine {

/// What can happen on a control, as its handlers are told.
enum class ControlEvent : int {
    TouchDown = 1,
    DragInside = 2,
    DragOutside = 4,
    DragEnter = 8,
    DragExit = 16,
    TouchUpInside = 32,
    TouchUpOutside = 64,
    TouchCancel = 128,
    ValueChanged = 256,
};

/// A widget that is there to be touched, and tells its handlers what becomes of it.
class Control : public Widget {
public:
    using Handler = std::function<void(Object* sender, ControlEvent event)>;

    Control() { setTouchEnabled(true); }

    /// Adds a handler. Several may listen to one event. The target is not kept alive: its handlers go with it.
    void addHandler(ControlEvent event, Object* target, Handler handler);
    void removeHandlers(Object* target);
    /// Calls the handlers of an event, as if the player had caused it.
    void sendEvent(ControlEvent event);
    /// Does what a tap of the player would do, unless he can't tap the control now.
    void press();

    void onTouchEnded(Touch* touch) override;

protected:
    void onTouch(TouchEvent event, Touch* touch) override;

private:
    struct Listening {
        ControlEvent event;
        Weak<Object> target;
        bool hasTarget;
        Handler handler;
    };

    std::vector<Listening> m_handlers;
    bool m_fingerInside = false;
    bool m_lifting = false;  // the finger is being lifted: if that cancels the touch, it was outside
};

}  // namespace engine
