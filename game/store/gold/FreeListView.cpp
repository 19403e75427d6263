#include "game/store/gold/FreeListView.h"

#include "game/base/text/NumberTexts.h"
#include "game/store/GoldPacks.h"
#include "game/store/RechargeCell.h"
#include "game/ui/lists/ListView.h"

using namespace engine;

bool FreeListView::init(int packId) {
    if (!setLayout("FreeListView")) return false;
    if (auto* pack = GoldPacks::find(CC_ITOA(packId))) {
        m_goldNumText->setString(CC_CMDITOA(integerOf(pack->gold_doller)));
        auto* list = ListView::create(m_infoList);
        list->setBoard(findNode("board"));
        list->show<RechargeCell>(GoldPacks::giftsOf(*pack), true);
    }
    return true;
}

void FreeListView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_goldNumText, m_infoList));
    layout.handler("onClickCollectBtn", this, &FreeListView::onClickCollectBtn);
}
