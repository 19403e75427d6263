#include "game/kingdom/court/CheckKingdomView.h"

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
}
