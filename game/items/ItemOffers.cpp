/*
 * Picks from one type of the catalogue the items that the player has or can pay gold for, and
 * shows them as rows. A derived view gets ids from the AtHand methods and hands them to showItems,
 * which gives each row its id and the view. A tap then goes from the row back to the view's own
 * handler, with that id.
 */
#include "game/items/ItemOffers.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/items/ToolController.h"
#include "game/items/use/ToolNumSelectView.h"
#include "game/net/Waiting.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// An item stays if it is wanted and has a price or a count: price 0 with 2 in the bag stays, price
// 0 with none goes.
template <class Condition>
std::vector<int> allAtHand(int type, Condition isWanted) {
    // A copy, so that erasing from it leaves the catalogue's own list whole.
    auto ids = tools().m_typeTools[type];
    std::erase_if(ids, [=](int id) {
        auto& item = toolOf(id);
        return !isWanted(item) || (item.price <= 0 && item.getCNT() <= 0);
    });
    return ids;
}

}  // namespace

std::vector<int> ItemOffers::itemsAtHand(int type, int kind) {
    return allAtHand(type, [=](auto& item) { return item.type2 == kind; });
}

std::vector<int> ItemOffers::speedUpsAtHand(int kind) {
    return allAtHand(ToolType::SpeedUp, [=](auto& item) { return SpeedUp::fits(item, kind); });
}

void ItemOffers::giveListRoomOf(Node* head) {
    head->setVisible(false);
    Size room = m_infoList->getContentSize();
    // A list 300 high under a head of 80 becomes 380 high. A second call for the same head would
    // add the 80 again.
    m_infoList->setContentSize({room.width, room.height + head->getContentSize().height});
}

void ItemOffers::showItems(const std::vector<int>& ids) { m_list->show<UseToolCell>(ids, this); }

void ItemOffers::useOneOrAsk(int itemId) {
    if (toolOf(itemId).getCNT() != 1) return openPopup(ToolNumSelectView::create(itemId));
    Waiting waiting;
    tools().useTool(itemId);
}

void UseToolCell::setData(int itemId, ItemOffers* view) {
    m_itemId = itemId;
    m_view = view;
    auto& item = toolOf(itemId);
    m_nameLabel->setString(item.getName());
    m_desLabel->setString(item.getDescription());
    m_numLabel->setString(CC_CMDITOA(item.getCNT()));
    showGoldPrice(m_inBtnGoldNum, int64_t(item.price));
    // A row is filled again for another item, and the earlier icon would otherwise stay under the
    // new one.
    m_picNode->removeAllChildren();
    CCCommonUtils::createGoodsIcon(itemId, m_picNode, {80, 80});
    // Exactly one of the two shows: at a count of 0 the player can buy, from 1 on he can use.
    m_useBtn->setVisible(item.getCNT() > 0);
    m_buyNode->setVisible(item.getCNT() <= 0);
}

void UseToolCell::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_nameLabel, m_desLabel, m_des2Label, m_numLabel, m_inBtnGoldNum, m_picNode, m_lockNode, m_buyNode, m_useBtn));
    layout.handler("onClickUseBtn", this, &UseToolCell::onClickUseBtn);
    layout.handler("onClickBuyBtn", this, &UseToolCell::onClickBuyBtn);
}
