#pragma once

#include "game/events/signin/DailyRwdView.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/popups/PopupBaseView.h"

/// The port's rewards for signing in and for time spent in the game, each on a tab.
class PortActView : public PopupBaseView {
public:
    /// A view that greets the player is followed by the next one.
    enum Mode : int { Visit = 0, Greeting = 1 };

    static PortActView* create(Mode mode = Visit) { return engine::makeInitialised<PortActView>(mode); }
    bool init(Mode mode);

    /// Keeps the HUD's title away. Like the kingdom's map, this view has a title and a way out of its own, which the HUD's would
    /// cover on a tablet.
    HudTitle hudTitle() const override { return HudTitle::Kingdom; }
    void cleanup() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    enum Tab { SignIn, Time };

    void showTab(int tab);

    Mode m_mode = Visit;
    Tabs m_tabs;
    CCSafeObject<DailyRwdView> m_calendar;
    CCSafeObject<engine::Node> m_timeNode, m_timePlace, m_dailyNode, m_tabPlace;
    CCSafeObject<engine::NineSlice> m_board;
    CCSafeObject<engine::ControlButton> m_dailyBtn, m_timeBtn;
};
