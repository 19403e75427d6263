/*
 * Turns the phases of a touch into events and calls the handlers registered for them. `onTouch`
 * picks the event from the phase and from whether the finger was inside before, and `sendEvent`
 * delivers it. Handlers may add or remove others, or drop the control, while an event is being
 * sent.
 */
#include "engine/widgets/Control.h"

namespace engine {

void Control::addHandler(ControlEvent event, Object* target, Handler handler) {
    m_handlers.push_back({event, target, target != nullptr, std::move(handler)});
}

void Control::removeHandlers(Object* target) {
    std::erase_if(m_handlers, [=](auto& listening) { return listening.target == target; });
}

void Control::sendEvent(ControlEvent event) {
    Ref<Control> kept = this;
    auto handlers = m_handlers;  // those that come meanwhile hear only of the next event, and those that go hear no more
    auto isStillThere = [&](auto& listening) {
        return std::ranges::any_of(m_handlers, [&](auto& one) { return one.event == event && one.target == listening.target; });
    };
    for (auto& listening : handlers) {
        if (listening.event != event || !isStillThere(listening)) continue;
        auto target = listening.target.keep();
        // A target that died silences its handler; a handler added with a null target has none to
        // lose and is still called.
        if (target || !listening.hasTarget) listening.handler(this, event);
    }
}

void Control::press() {
    if (isEnabled() && isReachable(this, toWorld(Vec2{getContentSize().width, getContentSize().height} / 2)))
        sendEvent(ControlEvent::TouchUpInside);
}

void Control::onTouchEnded(Touch* touch) {
    // Holds the control while handlers run, as `m_lifting` is written afterwards.
    Ref<Control> kept = this;
    m_lifting = true;
    Widget::onTouchEnded(touch);
    m_lifting = false;
}

void Control::onTouch(TouchEvent event, Touch* touch) {
    // Keeps the former value to notice a crossing of the edge. A finger that moves out sends
    // `DragExit`, then `DragOutside`.
    bool wasInside = std::exchange(m_fingerInside, event == TouchEvent::Began || isHighlighted());
    switch (event) {
        case TouchEvent::Began: return sendEvent(ControlEvent::TouchDown);
        case TouchEvent::Moved:
            if (m_fingerInside != wasInside) sendEvent(m_fingerInside ? ControlEvent::DragEnter : ControlEvent::DragExit);
            return sendEvent(m_fingerInside ? ControlEvent::DragInside : ControlEvent::DragOutside);
        case TouchEvent::Ended: return sendEvent(ControlEvent::TouchUpInside);
        case TouchEvent::Cancelled: return sendEvent(m_lifting ? ControlEvent::TouchUpOutside : ControlEvent::TouchCancel);
    }
}

}  // namespace engine
