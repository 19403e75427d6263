/*
 * Shows one material with its price in gold and sells it by the piece. The constructor fixes the
 * item and the unit price. The button opens a dialog that asks for the number, its answer arrives
 * in buy, and the news goes out once the purchase is done.
 */
#include "game/items/workshop/MaterialOffer.h"

#include "game/base/News.h"
#include "game/common/Items.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

MaterialOffer::MaterialOffer(int itemId) : m_itemId(itemId) {
    if (!setLayout("MaterialOffer")) return;
    auto& item = toolOf(itemId);
    m_unitPrice = item.make3;
    showIcon(m_buyBg, CCCommonUtils::getToolBgByColor(item.color), 80);
    showIcon(m_buySprNode, item.icon + ".png", 72);
    m_name->setString(item.getName());
    showGoldPrice(m_price, m_unitPrice);
    // A price of 0 means that the material isn't sold, so the button is hidden.
    m_buyBtn->setVisible(m_unitPrice > 0);
}

void MaterialOffer::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_buyBg, m_buySprNode, m_name, m_price, m_buyBtn));
    layout.handler("onBuyBtnClick", this, &MaterialOffer::onBuyBtnClick);
}

void MaterialOffer::onBuyBtnClick() {
    auto& item = toolOf(m_itemId);
    StoreBuyConfirmDialog::showForGold(item, m_unitPrice, Callback::create(this, &MaterialOffer::buy), m_buyBg->toWorld({}));
}

void MaterialOffer::buy(IntValue* order) {
    int pieces = StoreBuyConfirmDialog::countIn(order);
    // The reference keeps the order alive after buy has returned, because the news carries it
    // later.
    auto* done = Callback::create(this, [order = Ref(order)](Object*) { post(News::bought, order); });
    // The cost covers all pieces, so 3 at 200 make 600. It is reckoned as a double, which keeps a
    // large order from overflowing an int.
    tools().buyTool(m_itemId, pieces, {.done = done, .cost = double(pieces) * m_unitPrice, .batch = true});
}
