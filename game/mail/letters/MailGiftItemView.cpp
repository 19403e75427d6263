/*
 * Lists the items that the player may give away and tells the choice by News::giftChosen. A row
 * posts the item's id itself, except for a gift box, where it opens the number selector first. The
 * view listens to the same news and closes on it, so it needs no link to its rows. A change of the
 * player's goods fills the list again.
 */
#include "game/mail/letters/MailGiftItemView.h"

#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/items/use/ToolNumSelectView.h"
#include "game/mail/letters/MailGiftCell.h"
#include "game/mail/News.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

class MailGiftItemCell : public ListRow {
public:
    MailGiftItemCell() { setLayout("MailGiftItemCell"); }

    void setData(int itemId, int giftToolId) {
        m_itemId = itemId;
        m_giftToolId = giftToolId;
        MailGiftView::addToolIcon(itemId, m_picNode);
        m_numLabel->setString(CC_CMDITOA(tools().getToolInfoById(itemId).getCNT()));
    }

    // A gift box also needs an amount, so here nothing is posted yet and the list stays open
    // behind the selector until the news comes.
    void onTapped() override {
        if (m_giftToolId == ItemId::GiftBox) openPopup(ToolNumSelectView::create(m_itemId, ToolNumSelectView::Gift));
        else post(News::giftChosen, IntValue::create(m_itemId));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_numLabel)); }

    int m_itemId = 0, m_giftToolId = 0;
    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_numLabel;
};

}  // namespace

// Offers items that the player owns and whose giftFlag is 1. Those from the general list come
// first, sorted by orderNum, and the two special lists follow in their own order. An item that
// stands in several lists is offered once, at its first place.
std::vector<int> giftableItems() {
    std::vector<int> ids;
    auto offer = [&](const ToolController::Ids& candidates) {
        for (int id : candidates) {
            auto* item = tools().findTool(id);
            if (item && item->getCNT() > 0 && item->giftFlag == 1 && std::ranges::count(ids, id) == 0) ids.push_back(id);
        }
    };
    offer(tools().m_allPageTools);
    std::erase(ids, ItemId::Gift);
    // Has to run before the special lists are added, or they would be mixed in. Items with the
    // same orderNum keep their order, and findTool() can't give null here, as offer() has already
    // found each of these ids.
    std::ranges::stable_sort(ids, {}, [&](int id) { return tools().findTool(id)->orderNum; });
    offer(tools().m_type7Tools);
    offer(tools().m_type20Tools);
    return ids;
}

bool MailGiftItemView::init(int giftToolId) {
    if (!setLayout("MailGiftItemView")) return false;
    m_giftToolId = giftToolId;
    m_list = ListView::create(m_nodeList);
    m_list->setEmptyNote(m_emptyText);
    closeOnTapOutside(m_touchNode);
    fillBy(&MailGiftItemView::showItems);
    refillAfter(this, StateKind::Goods);
    observe(News::giftChosen, &MailGiftItemView::closeSelf);
    return true;
}

void MailGiftItemView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_touchNode, m_nodeList, m_emptyText)); }

void MailGiftItemView::showItems() { m_list->show<MailGiftItemCell>(giftableItems(), m_giftToolId); }
