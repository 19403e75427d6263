/*
 * Shows the goods of the selected shelf and sells them for gold. Each refresh copies that shelf's
 * ids from the tool controller, drops what is not for sale and hands the rest to the list. A tap
 * on a cell goes to `offer`, which opens the confirm dialog; its yes callback calls `buy`, and
 * that sends the purchase. When it is done, `News::bought` is posted with the very order object
 * that the dialog made, by which the dialog knows its own answer.
 */
#include "game/items/mall/StoreMallView.h"

#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/WindowSize.h"
#include "game/buildings/FunBuildController.h"
#include "game/items/mall/StoreBuyConfirmDialog.h"
#include "game/items/mall/StoreMallCellTip.h"
#include "game/items/mall/StoreView.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/controls/PressTips.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

struct Shelf {
    const char* button;
    ToolController::Ids ToolController::*items;
};
// The position in this table is also the number of the tab: `bindLayout` collects the buttons in
// this order, and `onTab` and `refreshView` use the same index. `hotShelf` has to follow if the
// first row moves.
constexpr Shelf shelves[] = {{"m_hotBtn", &ToolController::m_hotTools},
                             {"m_warBtn", &ToolController::m_pages1Tools},
                             {"m_buffBtn", &ToolController::m_pages2Tools},
                             {"m_resBtn", &ToolController::m_pages3Tools},
                             {"m_othBtn", &ToolController::m_pagesOtherTools}};
constexpr int hotShelf = 0;

// An item needs a price, a page and a high enough main city: one of level 10 stays hidden while
// the city is at 9.
bool isForSale(int itemId) {
    auto& item = toolOf(itemId);
    return item.price > 0 && item.pages > 0 && item.lv <= city().getMainCityLv();
}

Node* createTip(const ToolInfo& item) {
    // A chest whose `para` is empty has no contents to list and falls through to the plain
    // explanation.
    if (item.type == ToolType::Chest && !item.para.empty()) return StoreMallCellTip::create(item.para, item.getName());
    return StoreMallCellTipNew::create(std::to_string(item.itemId));
}

/// One item with its price. While a finger rests on its picture, a bubble explains it.
class StoreMallCell : public ListRow {
public:
    StoreMallCell() {
        setLayout("StoreMallCell");
        // The item is read when the finger rests, not here, so this can be set up before `setData`
        // has given the cell an item.
        showTipOnPress(m_picBG, [this] { return showTip(); }, {.rest = 0.2f, .reach = 10});
    }

    void setData(int itemId, StoreMallView* mall) {
        m_itemId = itemId;
        m_mall = mall;
        // Without this, a second `setData` would leave the former icon beside the new one.
        m_picNode->removeAllChildren();
        CCCommonUtils::createGoodsIcon(itemId, m_picNode, {100, 100}, nullptr, m_nameLabel);
        m_priceLabel->setString(CC_CMDITOA(int64_t(toolOf(itemId).price)));
    }

    void onTapped() override {
        playSoundEffect("currency");
        m_mall->offer(m_itemId, m_picNode->toWorld({}));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_picBG, m_picNode, m_nameLabel, m_priceLabel));
        layout.handler("onBuyClick", this, &StoreMallCell::onTapped);
    }

    /// Above the finger, as far as the window allows.
    Node* showTip() const {
        auto* tip = createTip(toolOf(m_itemId));
        if (!tip) return nullptr;
        Size window = windowSize(), size = tip->getContentSize();
        Vec2 place = m_picNode->toWorld({-size.width / 2, 65});
        // Kept between both sides: in a window 640 wide, a bubble of 320 meant for x = 400 goes to
        // 320, and one meant for -30 goes to 0. The height is limited only at the top.
        tip->setPosition(std::max(0.f, std::min(place.x, window.width - size.width)),
                         std::min(place.y, window.height - size.height));
        scenes().getCurrentLayerByLevel(SceneController::HintLevel)->addChild(tip);
        return tip;
    }

    int m_itemId = 0;
    StoreMallView* m_mall = nullptr;
    CCSafeObject<Node> m_picBG, m_picNode;
    CCSafeObject<Label> m_nameLabel, m_priceLabel;
};

}  // namespace

bool StoreMallView::init(Size room, StoreView* hub) {
    if (!setLayout("StoreMallView", room)) return false;
    m_hub = hub;
    m_list = ListView::create(m_infoList);
    // The buttons exist only once the layout is bound, and the tab must be marked before
    // `refreshView`, which asks for the selected one.
    m_tabs.bind(this, m_tabButtons, &StoreMallView::onTab);
    m_tabs.mark(hotShelf);
    refreshView();
    observe(News::mallOffersCame, &StoreMallView::refreshView);  // with the day's offers, for which nothing in the game asks
    return true;
}

void StoreMallView::offer(int itemId, Vec2 from) {
    auto& item = toolOf(itemId);
    auto* onYes = Callback::create(this, [this, itemId](Object* order) { buy(itemId, dynamic_cast<IntValue*>(order)); });
    auto* dialog = StoreBuyConfirmDialog::showForGold(item, int(item.price), onYes, from);
    // `m_hub` is weak and may be null. The dialog then gets no target, and the bought icon shrinks
    // in place instead of flying to the bag's tab.
    if (dialog && m_hub) dialog->setEffNodeRect(m_hub->getBagTabRect());
}

void StoreMallView::bindLayout(LayoutBinder& layout) {
    for (auto& shelf : shelves) layout.member(shelf.button, m_tabButtons.emplace_back());
    layout.members(BY_NAME(m_infoList, m_sprHot, m_leftNode, m_rightNode, m_btnPartNode));
}

void StoreMallView::onEnter() {
    for (auto& candle : {m_leftNode, m_rightNode}) showSparks(candle, {"UICandle_1", "UICandle_2"});
}

void StoreMallView::onTab(int tab) {
    playSoundEffect("currency");
    m_btnPartNode->setPosition(m_tabButtons[tab]->getPosition() + Vec2{0, 20});
    showSparks(m_btnPartNode, {"DrawerSmoke_1", "DrawerSmoke_2"});
    refreshView();
    // Only a change of tab asks for the start of the list; a refresh through the news does not.
    m_list->scrollToStart();
}

void StoreMallView::refreshView() {
    m_sprHot->setVisible(m_tabs.selected() != hotShelf);
    // `auto` makes a copy, so the erasing below leaves the controller's own list whole.
    auto items = tools().*shelves[m_tabs.selected()].items;
    std::erase_if(items, std::not_fn(isForSale));
    m_list->show<StoreMallCell>(items, this);
}

void StoreMallView::buy(int itemId, IntValue* order) {
    playSoundEffect("diamonds");
    // The `Ref` keeps the order alive until the purchase is done. Posting a new object with the
    // same count would not do, since the dialog compares identity.
    auto* done = Callback::create(this, [order = Ref(order)](Object*) { post(News::bought, order); });
    tools().buyTool(itemId, StoreBuyConfirmDialog::countIn(order), {.done = done, .batch = true});
}
