/*
 * Invites the player to join an alliance, naming the gold that joining brings. The prompt closes
 * by a tap outside its panel, by its cross, or by itself when a refill of the alliance state finds
 * the player a member. Whichever way it leaves the screen, `onExit` posts `allianceDialogClosed`.
 */
#include "game/alliance/joining/AlertAddAllianceView.h"

#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/models/State.h"
#include "game/texts/lord/Community.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

bool AlertAddAllianceView::init() {
    if (!setLayout("AlertAddAllianceView")) return false;
    constexpr auto goldForJoining = "50";
    m_txt2->setString(textFor(Text::amountOfGold, goldForJoining));
    closeOnTapOutside(m_clickNode);
    refillAfter(this, StateKind::Alliance, &AlertAddAllianceView::leaveAsMember);
    return true;
}

void AlertAddAllianceView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickNode, m_txt2));
    layout.handler("Btnjiaruallance", this, &AlertAddAllianceView::onCloseClick);  // a cross, though it is called "join"
    layout.handler("onInstantClick", this, &AlertAddAllianceView::onInstantClick);
}

void AlertAddAllianceView::onExit() { post(News::allianceDialogClosed); }

void AlertAddAllianceView::leaveAsMember() {
    if (player().isInAlliance()) closeSelf();
}

void AlertAddAllianceView::onInstantClick() {
    closeSelf();
    // When the list is already the current view, closing the prompt is enough to show it; opening
    // another would stack two lists.
    bool isListOpen = dynamic_cast<JoinAllianceView*>(popups().getCurrentPopupView());
    if (isListOpen) return;
    state().isJoinAllianceFromMail = true;  // else the list would show this prompt again
    openFullView(JoinAllianceView::create());
}
