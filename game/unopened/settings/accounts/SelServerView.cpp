/*
 * Turns two buttons into one yes-or-no answer for the caller's handler. Closing by a tap outside
 * gives no answer.
 */
#include "game/unopened/settings/accounts/SelServerView.h"

using namespace engine;

bool SelServerView::init(Handler onChoice) {
    if (!setLayout("SelServerView")) return false;
    m_onChoice = std::move(onChoice);
    closeOnTapOutside(m_touchNode);
    return true;
}

void SelServerView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode));
    layout.handler("onOldClick", this, &SelServerView::onOldClick);
    layout.handler("onNewClick", this, &SelServerView::onNewClick);
}

void SelServerView::choose(bool onOldServer) {
    closeSelf();
    // The handler must not be empty, as calling an empty `std::function` throws.
    m_onChoice(onOldServer);
}
