#include "game/kingdom/court/CheckKingdomView.h"

#include "game/models/State.h"

using namespace engine;

bool CheckKingdomView::init() {
    if (!CourtView::init("CheckKingdomView", player().currentServerId)) return false;
    m_giftArea->setVisible(player().isInSelfServer());
    fillBy(&CheckKingdomView::fill);
    return true;
}

void CheckKingdomView::bindLayout(LayoutBinder& layout) {
    CourtView::bindLayout(layout);
    layout.member("noKingText", m_noKingText);
}

void CheckKingdomView::fill() { askForOfficers(new KingdomOfficersCommand(player().currentServerId)); }

void CheckKingdomView::getOfficersData(NetResult* result) {
    CourtView::getOfficersData(result);
    m_noKingText->setVisible(result->getParams()->array("officers")->size() == 0);
}
