#include "game/kingdom/court/CheckKingdomView.h"

#include "game/kingdom/court/ManagerKingdomView.h"
#include "game/models/State.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

bool CheckKingdomView::init(int kingdom) {
    if (!CourtView::init("CheckKingdomView", kingdom)) return false;
    m_giftArea->setVisible(kingdom == nativeKingdom());
    fillBy(&CheckKingdomView::fill);
    return true;
}

void CheckKingdomView::bindLayout(LayoutBinder& layout) {
    CourtView::bindLayout(layout);
    layout.member("noKingText", m_noKingText);
}

void CheckKingdomView::fill() { askForOfficers(new KingdomOfficersCommand(m_kingdomId)); }

void CheckKingdomView::getOfficersData(NetResult* result) {
    CourtView::getOfficersData(result);
    m_noKingText->setVisible(result->getParams()->array("officers")->size() == 0);
    if (isPlayersOwn()) giveWayToKing();
}

/// Goes by the reply: the push that gives the player his office may still be on its way.
bool CheckKingdomView::isPlayersOwn() const {
    return m_offices.king()->uid == player().uid && m_kingdomId == ownKingdom() && !state().isCrossFight;
}

/// Opens the king's own view for a player who has just crowned himself here: he rules at once.
void CheckKingdomView::giveWayToKing() {
    if (popups().getCurrentPopupView() != this) return;
    leaveView(this);
    openFullView(ManagerKingdomView::create());
}
