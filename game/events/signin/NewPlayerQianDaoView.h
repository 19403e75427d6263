#pragma once

#include "game/base/CCSafeObject.h"
#include "game/events/signin/NewPlayerCalendar.h"
#include "game/ui/popups/PopupBaseView.h"

/// The gifts of a new player's first seven days.
class NewPlayerQianDaoView : public PopupBaseView {
public:
    static NewPlayerQianDaoView* create() { return engine::makeInitialised<NewPlayerQianDaoView>(); }
    bool init();

    engine::Node* getGuideNode(std::string_view area);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onClickRwdBtn();
    void onClickTipBtn();

    bool m_isTaught = false;  // the tutorial has pointed at the button
    CCSafeObject<NewPlayerCalendar> m_calendar;
    CCSafeObject<engine::Node> m_mainNode;
    CCSafeObject<engine::Label> m_vipLabel;
};

/// The gifts of a new player's first seven days, as a panel for the popup that greets him.
class NewPlayerQianDaoPopView : public CCAniNode {
public:
    static NewPlayerQianDaoPopView* create() { return engine::makeInitialised<NewPlayerQianDaoPopView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onCloseBtnClick();

    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(3)};
    CCSafeObject<NewPlayerCalendar> m_calendar;
    CCSafeObject<engine::Node> m_mainNode;
};
