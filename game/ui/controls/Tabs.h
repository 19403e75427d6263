#pragma once

#include "engine/widgets/ControlButton.h"
#include "game/base/CCSafeObject.h"
#include "game/base/Observing.h"

#include <vector>

/// Buttons of which one is chosen: that one is disabled, and its `disabled` picture shows it. A member of its screen:
///
///     m_tabs.bind(this, {m_tabBtn1, m_tabBtn2}, &AllianceWarView::showTab);
///     m_tabs.select(0);
class Tabs {
public:
    /// Names the buttons and who hears of a choice. The handler, a method or a lambda, is given the number of the tab, from 0.
    template <class Owner, class Handler>
    void bind(Owner* owner, std::vector<CCSafeObject<engine::ControlButton>> buttons, Handler handler) {
        m_buttons = std::move(buttons);
        m_handler = functionOf(owner, handler);
        listen(owner);
    }

    /// Marks the tab and calls the handler, as a tap does.
    void select(int tab);
    /// Marks the tab without calling the handler.
    void mark(int tab);
    /// The tab that is marked; -1 at first.
    int selected() const { return m_selected; }

private:
    void listen(engine::Object* owner);

    std::vector<CCSafeObject<engine::ControlButton>> m_buttons;
    std::function<void(int)> m_handler;
    int m_selected = -1;
};
