/*
 * Shows the items held on one of four pages as a grid, and on a tap uses an item or opens a popup
 * for it. Choosing a tab runs updateInfo, which refills the grid and scrolls to its start; changed
 * goods run refreashData alone, which doesn't ask for that scroll. A hidden view skips refills, so
 * it catches up when it enters the scene or is shown again.
 */
#include "game/unopened/items/bag/BackpackView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/items/bag/BagItemUse.h"
#include "game/items/ToolController.h"
#include "game/texts/items/Bag.h"
#include "game/ui/News.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/RemovedPopup.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/unopened/items/bag/UseBackpackItemView.h"

using namespace engine;

namespace {

// Pads the grid in place of an item's id, so a cell checks for it before it looks up any tool.
constexpr int emptySlot = -1;

class BackpackCell : public ListRow {
public:
    static constexpr int perLine = 6, height = 110;

    BackpackCell() { setLayout("BackpackCell"); }

    void setData(int itemId) {
        m_itemId = itemId;
        // An icon from an earlier call would otherwise stay beneath the new one, or in a slot that
        // is now empty.
        m_picNode->removeAllChildren();
        m_countLabel->setVisible(itemId != emptySlot);
        if (itemId != emptySlot) CCCommonUtils::createGoodsIcon(itemId, m_picNode, {92, 92}, m_countLabel);
    }
    void onTapped() override {
        // When the item's own way of use has taken over, the popup is not opened.
        if (m_itemId == emptySlot || useInItsOwnWay(toolOf(m_itemId))) return;
        popups().addPopupView(UseBackpackItemView::create(m_itemId), true);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_countLabel)); }

    int m_itemId = emptySlot;
    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_countLabel;
};

std::vector<int> heldOnPage(int tab) {
    // A copy, so that erasing leaves the controller's page untouched. The tab must be 0 to 3, as
    // the index isn't checked.
    auto ids = *std::array{&tools().m_page1Tools, &tools().m_page2Tools, &tools().m_page3Tools,
                           &tools().m_page4Tools}[size_t(tab)];
    std::erase_if(ids, [](int id) { return toolOf(id).getCNT() < 1; });
    return ids;
}

}  // namespace

bool BackpackView::init(Page page) {
    if (!setLayout("BackpackView")) return false;
    setTitleName(textFor(Text::itemsTitle));
    m_list = ListView::create(m_infoList);
    m_tabs.bind(this, {m_warBtn, m_spdBtn, m_resBtn, m_othBtn}, [this](int) { updateInfo(); });
    // Pages count from 1 and tabs from 0, so SpeedUp (2) marks tab 1. A page out of range is moved
    // to the nearest one: 9 becomes Other, tab 3.
    m_tabs.mark(std::clamp(page, War, Other) - War);
    observeEvent("msg_refreash_tool_data", &BackpackView::refreashData);
    refillAfter(this, StateKind::Goods, &BackpackView::refreashData);
    return true;
}

void BackpackView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_warBtn, m_spdBtn, m_resBtn, m_othBtn, m_infoList));
}

BackpackView::~BackpackView() { post(News::screenGone, boxed(RemovedPopup::items)); }

void BackpackView::showList(bool show) {
    setVisible(show);
    // The view has to be visible before a tab is selected, or refreashData would return without
    // filling the grid.
    if (show) m_tabs.select(0);
    else m_list->show(ListRows());
}

// Lets go of the goods' pictures when the view leaves the scene; onEnter fills the grid anew.
void BackpackView::onExit() { CCLoadSprite::releaseDynamicResourceByType(CCLoadSpriteType::Goods); }

void BackpackView::updateInfo() {
    refreashData();
    m_list->scrollToStart();
}

/// Shows what the bag holds. Empty slots fill the rest of the lines that are in sight.
void BackpackView::refreashData() {
    if (!isVisible()) return;
    auto ids = heldOnPage(m_tabs.selected());
    // Only whole lines count: a height of 600 gives 5 lines, or 30 slots, so 8 items are followed
    // by 22 empty ones.
    auto slots = size_t(m_infoList->getContentSize().height / BackpackCell::height) * BackpackCell::perLine;
    // The larger of both sizes, so that items beyond the lines in sight are not cut off.
    ids.resize(std::max(ids.size(), slots), emptySlot);
    m_list->show<BackpackCell>(ids);
}
