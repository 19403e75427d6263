/*
 * Lists the items that start one kind of status, and shows how long a running one still lasts.
 * `refeashData` turns the entries of the kind into ids, and each row offers to use or to buy its
 * item, depending on the count held. The id 0 stands for the way back to the city's usual look.
 * Apart from the list, `updateTime` runs every second and on news of a changed effect; it shows
 * the bar only while time is left.
 */
#include "game/items/bag/UseItemStatusView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/status/ItemStatusView.h"
#include "game/common/Items.h"
#include "game/hud/UIComponent.h"
#include "game/items/BuyAndUse.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

namespace {

void use(int itemId) {
    // The object needs a name: a bare temporary would be gone before `useTool` is called.
    Waiting waiting;
    tools().useTool(itemId);
}

/// An item to use or to buy, or the way back to the city's usual look.
class UseItemStatusCell : public ListRow {
public:
    static constexpr int usualLook = 0;  // in place of an item

    UseItemStatusCell() { setLayout("UseItemStatusCell"); }

    void setData(int itemId) {
        m_itemId = itemId;
        // The id is stored first because `item()` reads it, and the check for the usual look
        // stands first so that no item is looked up for id 0.
        bool mustBuy = itemId != usualLook && item().getCNT() < 1;
        m_buyNode->setVisible(mustBuy);
        m_useBtn->setVisible(!mustBuy);
        itemId == usualLook ? showUsualLook() : showItem();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_picNode, m_nameLabel, m_desLabel, m_numLabel, m_useBtn, m_buyNode, m_inBtnGoldNum));
        layout.handler("onClickUseBtn", this, &UseItemStatusCell::onClickUseBtn);
        layout.handler("onClickBuyBtn", this, &UseItemStatusCell::onClickBuyBtn);
    }

    ToolInfo& item() const { return toolOf(m_itemId); }

    void showItem() {
        m_picNode->removeAllChildren();
        CCCommonUtils::createGoodsIcon(m_itemId, m_picNode, {92, 92}, m_numLabel, m_nameLabel, m_desLabel);
        showGoldPrice(m_inBtnGoldNum, int64_t(item().price));
    }

    void showUsualLook() {
        showIcon(m_picNode, "uncityskin_icon.png", 87);
        m_nameLabel->setString(textFor(Text::usualCityLook));
        m_desLabel->setString(textFor(Text::usualCityLookEffect));
        m_numLabel->setString("");
    }

    void onClickUseBtn() {
        // An item is used at once, but the return to the usual look waits for a yes.
        if (m_itemId != usualLook) use(m_itemId);
        else YesNoDialog::show(textFor(Text::askToEndLook), Callback::create(this, &UseItemStatusCell::sureToCancel));
        // The tutorial hears of the tap itself, whatever the player then answers to the question.
        tellGuide("UCT_go");
    }

    void sureToCancel() {
        tools().cancelCustomSkin();
        hud().onPopupReturnClick();
    }

    void onClickBuyBtn() { buyAndUse(m_itemId, plainUse(m_itemId), Text::askToBuyItem); }

    int m_itemId = usualLook;
    CCSafeObject<Node> m_picNode, m_buyNode;
    CCSafeObject<Label> m_nameLabel, m_desLabel, m_numLabel, m_inBtnGoldNum;
    CCSafeObject<ControlButton> m_useBtn;
};

}  // namespace

bool UseItemStatusView::init(int kind, std::string_view title, std::string_view description) {
    if (!setLayout("UseItemStatusView")) return false;
    m_kind = kind;
    setTitleName(title);
    m_descriptionText->setString(description);
    m_list = ListView::create(m_infoList);
    m_bar = SparkBar::create(m_barNode);
    everySecond(&UseItemStatusView::updateTime);
    observe(News::effectTimeChanged, &UseItemStatusView::updateTime);
    // This covers later changes of the goods; the first filling comes from `onEnter`.
    refillAfter(this, StateKind::Goods, &UseItemStatusView::refeashData);
    return true;
}

void UseItemStatusView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_descriptionText, m_timeNode, m_barNode));
}

void UseItemStatusView::refeashData() {
    std::vector<int> ids;
    // The rows run from the last entry to the first.
    for (auto* entry : recordsOf(ItemStatusView::getTypeArray(m_kind)) | std::views::reverse) {
        auto* item = tools().findTool(entry->integer("id"));
        // A `customskin` entry becomes the usual look, whatever its id. Any other needs a known
        // item that has a price or is held: with neither, its row would have nothing to offer.
        if (entry->has("customskin")) ids.push_back(UseItemStatusCell::usualLook);
        else if (item && (item->price > 0 || item->getCNT() > 0)) ids.push_back(item->itemId);
    }
    m_list->show<UseItemStatusCell>(ids);
}

void UseItemStatusView::updateTime() {
    auto* status = findObjectIn(tools().m_statusItems, m_kind);
    double end = status ? status->number("endTime") : 0;
    // Without a status the time left is 0, and the bar's line below relies on that: it reads
    // `status` only when `left` is above 0.
    auto left = status ? int64_t(secondsUntil(end)) : 0;
    showTimeBar(left > 0);
    // The two times are in milliseconds, so their difference is divided by 1000: from 1,000,000 to
    // 4,600,000 makes a full bar of 3600 seconds.
    if (left > 0) m_bar->show(textFor(Text::timeLeft, CC_SECTOA(left)), double(left), (end - status->number("startTime")) / 1000);
}

/// Shows or hides the time's bar, to which the list gives way.
void UseItemStatusView::showTimeBar(bool isShown) {
    // Called every second, this resizes the list only when the bar comes or goes.
    if (isShown == m_timeNode->isVisible()) return;
    m_timeNode->setVisible(isShown);
    Size room = m_infoList->getContentSize();
    // The room is taken from `m_infoList`, whose own size stays as it is, so the full height is
    // there again once the bar goes: 600 with a bar of 80 gives 520, then 600.
    m_list->setViewSize({room.width, room.height - (isShown ? m_timeNode->getContentSize().height : 0)});
}
