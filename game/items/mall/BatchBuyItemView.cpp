/*
 * Sells one item in packs: each row stands for one pack, under a heading that compares what the
 * player owns with what is needed. `init` stores the item and the needed count before anything
 * reads them, builds the rows once and registers the heading's refill for changes of the goods. A
 * tap on a row goes straight to `tools().buyTool` without a second question, and nothing here
 * closes the popup after it.
 */
#include "game/items/mall/BatchBuyItemView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/items/ItemTerms.h"
#include "game/items/ToolController.h"
#include "game/models/items/ToolInfo.h"
#include "game/net/Waiting.h"
#include "game/texts/items/Bag.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

class BatchItemCell : public ListRow {
public:
    BatchItemCell() {
        setLayout("UseToolCell");
        // The layout has a use button and a buy button; only the buy button serves here.
        m_useBtn->setVisible(false);
        m_btnMsgLabel->setString(textFor(Text::buyGoods));
    }

    void setData(const ItemPack& pack, int itemId) {
        m_pack = pack;
        m_itemId = itemId;
        // A pack of one shows the bare name; a pack of 5 shows the name, a space and the text for
        // 5.
        m_nameLabel->setString(toolOf(itemId).getName() + (pack.count > 1 ? " " + amountText(pack.count) : ""));
        m_desLabel->setString(toolOf(itemId).getDescription());
        showIcon(m_picNode, CCCommonUtils::getIcon(itemId), 80);
        showGoldPrice(m_inBtnGoldNum, pack.price);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_picNode, m_nameLabel, m_desLabel, m_useBtn, m_inBtnGoldNum, m_buyBtn, m_btnMsgLabel));
        layout.handler("onClickBuyBtn", this, &BatchItemCell::onClickBuyBtn);
        layout.handler("onClickUseBtn", this, &BatchItemCell::onClickBuyBtn);  // of the hidden button
    }

    void onClickBuyBtn() {
        Waiting waiting(m_buyBtn);
        // The cost is the price of the whole pack and is not multiplied: 10 pieces for 90 gold
        // pass the count 10 and the cost 90.
        tools().buyTool(m_itemId, m_pack.count, {.cost = double(m_pack.price), .quiet = true});
    }

    ItemPack m_pack;
    int m_itemId = 0;
    CCSafeObject<Node> m_buyBtn, m_picNode;
    CCSafeObject<Label> m_btnMsgLabel, m_nameLabel, m_desLabel, m_inBtnGoldNum;
    CCSafeObject<ControlButton> m_useBtn;
};

}  // namespace

bool BatchBuyItemView::init(int itemId, int neededCount) {
    constexpr int itemWithoutHeading = 209174;
    if (!setLayout("BatchBuyItemView")) return false;
    m_itemId = itemId;
    m_neededCount = neededCount;
    setTitleName(textFor(Text::buyMissingItems));
    // For this one item the heading is hidden, though `refreashData` goes on writing its text.
    m_nameLabel->setVisible(itemId != itemWithoutHeading);
    ListView::create(m_infoList)->show<BatchItemCell>(packsIn(toolOf(itemId).sales), itemId);
    refillAfter(this, StateKind::Goods, &BatchBuyItemView::refreashData);
    return true;
}

void BatchBuyItemView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_nameLabel, m_infoList)); }

void BatchBuyItemView::onExit() { CCLoadSprite::releaseDynamicResourceByType(CCLoadSpriteType::Goods); }

void BatchBuyItemView::refreashData() {
    auto& item = toolOf(m_itemId);
    m_nameLabel->setString(
        textFor(Text::itemOwnedAndNeeded, item.getName(), CC_CMDITOA(item.getCNT()), CC_CMDITOA(m_neededCount)));
}
