#include "game/store/gold/FreeListView.h"

#include "game/base/text/NumberTexts.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/store/GoldPacks.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundController.h"

using namespace engine;

bool FreeListView::init(int packId) {
    if (!setLayout("FreeListView")) return false;
    if (auto* pack = GoldPacks::find(CC_ITOA(packId))) {
        m_goldNumText->setString(CC_CMDITOA(integerOf(pack->gold_doller)));
        ListView::create(m_infoList)->show<RechargeCell>(GoldPacks::giftsOf(*pack), true);
    }
    return true;
}

void FreeListView::bindLayout(LayoutBinder& layout) {
    layout.member("m_goldNumText", m_goldNumText);
    layout.member("m_infoList", m_infoList);
    layout.handler("onClickCollectBtn", this, &FreeListView::onClickCollectBtn);
}

bool PayOneInfoView::init() {
    if (!setLayout("Pay_first")) return false;
    ListView::create(m_listNode)->show<RechargeCell>(GoldPacks::firstPurchaseGifts());
    return true;
}

void PayOneInfoView::bindLayout(LayoutBinder& layout) {
    layout.member("m_listNode", m_listNode);
    layout.handler("onCloseClick", this, &PayOneInfoView::onCloseClick);
    layout.handler("onStoreClick", this, &PayOneInfoView::onStoreClick);
}

void PayOneInfoView::onCloseClick() {
    SoundController::sharedSound()->playEffects("cancel");
    closeSelf();
}

void PayOneInfoView::onStoreClick() {
    onCloseClick();
    openFullView(NewGoldChangeView::create(NewGoldChangeView::Offers));
}
