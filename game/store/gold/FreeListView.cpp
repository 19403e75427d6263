/*
 * Shows a pack's gold and gifts in a popup that its collect button closes. The gold is looked up
 * by the pack's id, while the gifts come from the caller.
 */
#include "game/store/gold/FreeListView.h"

#include "game/base/text/NumberTexts.h"
#include "game/store/GoldPacks.h"
#include "game/store/RechargeCell.h"
#include "game/ui/lists/ListView.h"

using namespace engine;

bool FreeListView::init(int packId, const std::vector<Reward>& gifts) {
    if (!setLayout("FreeListView")) return false;
    // If the pack can't be found, the label keeps the layout's text.
    if (auto* pack = GoldPacks::find(CC_ITOA(packId))) m_goldNumText->setString(CC_CMDITOA(GoldPacks::goldOf(*pack)));
    auto* list = ListView::create(m_infoList);
    list->setBoard(findNode("board"));
    // The true goes to each row as namesLevel, so gifts show their full names.
    list->show<RechargeCell>(gifts, true);
    return true;
}

void FreeListView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_goldNumText, m_infoList));
    layout.handler("onClickCollectBtn", this, &FreeListView::closeSelf);
}
