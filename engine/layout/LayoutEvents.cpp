/*
 * Maps the event words of layout files to functions that connect a node with a handler. The parser
 * finds the function through findLayoutEvent, and it runs when an owner binds the name.
 */
#include "engine/base/Log.h"
#include "engine/layout/LayoutWords.h"

namespace engine {

namespace {

// The event is a template argument, so that every instance has the signature of connectTap and
// fits the same table.
template <ControlEvent event>
void connectControl(Node& node, Object* target, const Control::Handler& handler) {
    auto* control = dynamic_cast<Control*>(&node);
    if (expect(control, "a control where a layout names a handler")) control->addHandler(event, target, handler);
}

// Controls report taps themselves. Other widgets first need touches enabled, and of their touch
// events only Ended counts as a tap.
void connectTap(Node& node, Object* target, const Control::Handler& handler) {
    if (dynamic_cast<Control*>(&node)) return connectControl<ControlEvent::TouchUpInside>(node, target, handler);
    auto* widget = dynamic_cast<Widget*>(&node);
    if (!expect(widget, "a widget where a layout names a handler for taps")) return;
    widget->setTouchEnabled(true);
    widget->setTouchHandler([handler](Widget* sender, TouchEvent event) {
        if (event == TouchEvent::Ended) handler(sender, ControlEvent::TouchUpInside);
    });
}

const std::vector<LayoutEvent> events{
    {"tap", connectTap},
    {"down", connectControl<ControlEvent::TouchDown>},
    {"up", connectControl<ControlEvent::TouchUpOutside>},
    {"cancel", connectControl<ControlEvent::TouchCancel>},
    {"change", connectControl<ControlEvent::ValueChanged>},
};

}  // namespace

const LayoutEvent* findLayoutEvent(std::string_view name) { return findLayoutWord(events, name); }

}  // namespace engine
