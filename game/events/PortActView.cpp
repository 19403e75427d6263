/*
 * Shows two tabs on one board: the sign-in calendar, which is made once and kept, and the online
 * time rewards, which are built anew whenever their tab is shown. Each tab also sets which taps
 * beside it close the view. When a greeting view is cleaned up, it asks the events to open the
 * next one.
 */
#include "game/events/PortActView.h"

#include "game/base/LocalController.h"
#include "game/events/ActivityController.h"
#include "game/events/PortActController.h"
#include "game/events/views/TimeExchangeView.h"
#include "game/net/Waiting.h"

using namespace engine;

bool PortActView::init(Mode mode) {
    m_calendar = DailyRwdView::create();
    if (!m_calendar || !setLayout("PortActView")) return false;
    m_mode = mode;
    m_dailyNode->addChild(m_calendar);
    m_tabs.bind(this, {m_dailyBtn, m_timeBtn}, &PortActView::showTab);
    m_tabs.select(SignIn);
    onTap(m_tabPlace, [] {});  // a tap on the lit tab, which takes none itself, is not one beside the board
    return true;
}

void PortActView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_timeNode, m_board, m_timePlace, m_dailyNode, m_tabPlace, m_dailyBtn, m_timeBtn));
    layout.handler("onCloseClick", this, &PortActView::closeSelf);
}

void PortActView::cleanup() {
    PopupBaseView::cleanup();
    // The mode is reset as it is read, so a second cleanup can't open the next view again.
    if (std::exchange(m_mode, Visit) == Greeting) events().enterGameOpenView(true);
}

void PortActView::showTab(int tab) {
    m_dailyNode->setVisible(tab == SignIn);
    m_timeNode->setVisible(tab == Time);
    m_timePlace->removeAllChildren();
    if (tab == SignIn) {
        m_calendar->closeOnTapBeside(*this);
        return m_calendar->resetTabViewPos();
    }
    closeOnTapOutside(m_board);

    Waiting waiting(m_timePlace);
    // Asking as `ExchangeList` makes the reply post `onlineTimeChanged` rather than
    // `portDataCame`.
    port().startGetExchangeData(PortActController::ExchangeList);
    auto* chests = TimeExchangeView::create(m_timePlace->getContentSize());
    chests->setAnchorPoint({0, 0});
    m_timePlace->addChild(chests);
}
