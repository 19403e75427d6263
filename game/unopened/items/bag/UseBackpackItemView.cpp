/*
 * Shows one item in a popup and uses it, or buys it first when the player has none. showItem
 * chooses between the two buttons by the count held, and runs again when goods change. Both ways
 * first try useInItsOwnWay and fall back on the plain use.
 */
#include "game/unopened/items/bag/UseBackpackItemView.h"

#include "game/base/Refills.h"
#include "game/items/bag/BagItemUse.h"
#include "game/items/BuyAndUse.h"
#include "game/items/ToolController.h"
#include "game/net/Waiting.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

bool UseBackpackItemView::init(int itemId) {
    if (!setLayout("UseBackpackItemView")) return false;
    m_itemId = itemId;
    closeOnTapOutside(m_bg);
    fillBy(&UseBackpackItemView::showItem);
    refillAfter(this, StateKind::Goods);
    return true;
}

void UseBackpackItemView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_iconNode, m_goldNode, m_titleText, m_desc, m_numTxt, m_inBtnGoldNum, m_useBtn));
    layout.handler("onUseClick", this, &UseBackpackItemView::onUseTool);
    layout.handler("onUseAndBuyClick", this, &UseBackpackItemView::onUseAndBuyClick);
}

void UseBackpackItemView::showItem() {
    auto& item = toolOf(m_itemId);
    // Refills come here again, and icons would pile up without this.
    m_iconNode->removeAllChildren();
    CCCommonUtils::createGoodsIcon(m_itemId, m_iconNode, {92, 92}, m_numTxt, m_titleText, m_desc);
    showGoldPrice(m_inBtnGoldNum, int64_t(item.price));
    bool isOwned = item.getCNT() > 0;
    m_useBtn->setVisible(isOwned);
    m_goldNode->setVisible(!isOwned);
    // An owned item whose use is 0 keeps its button, but can't be used from here.
    m_useBtn->setEnabled(item.use != 0);
}

void UseBackpackItemView::onUseTool() {
    closeSelf();
    Waiting waiting;
    if (!useInItsOwnWay(toolOf(m_itemId))) tools().useTool(m_itemId);
}

void UseBackpackItemView::onUseAndBuyClick() {
    auto purpose = plainUse(m_itemId);
    // kept holds the view alive for as long as the purpose exists, since the body works on it
    // later. The old use is copied before it is replaced, so the fallback doesn't call itself.
    purpose.use = [this, kept = Ref(this), use = purpose.use] {
        closeSelf();
        return useInItsOwnWay(toolOf(m_itemId)) || use();
    };
    buyAndUse(m_itemId, purpose);
}
