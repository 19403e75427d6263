/*
 * Shows the gifts of a first purchase and, on a tap, closes itself and opens the shop at its
 * offers. The gifts are read once, at init, and are not followed after that.
 */
#include "game/store/gold/PayOneInfoView.h"

#include "game/store/gold/NewGoldChangeView.h"
#include "game/store/GoldPacks.h"
#include "game/store/RechargeCell.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

bool PayOneInfoView::init() {
    if (!setLayout("Pay_first")) return false;
    auto* list = ListView::create(m_listNode);
    list->setBoard(findNode("board"));
    // With no gifts the popup still opens, with an empty list.
    list->show<RechargeCell>(GoldPacks::firstPurchaseGifts());
    return true;
}

void PayOneInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_listNode));
    layout.handler("onCloseClick", this, &PayOneInfoView::closeWithSound);
    layout.handler("onStoreClick", this, &PayOneInfoView::onStoreClick);
}

void PayOneInfoView::onStoreClick() {
    closeWithSound();
    openFullView(NewGoldChangeView::create(NewGoldChangeView::Offers));
}
