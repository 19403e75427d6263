/*
 * Builds the popup frames for gold offers, month cards and daily rewards; each factory gives null
 * when there is nothing to show. An offer is drawn by a script or by PackPanel, and either way it
 * becomes a child of the frame, which closes on a tap beside its board. Frames that sell are made
 * as OfferFrame and so carry the GoldShop base, while those of rewards don't. The cleanup of a
 * frame calls enterGameOpenView, which keeps the chain of greetings going.
 */
#include "game/store/RechargeACTVCell.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/WindowSize.h"
#include "game/events/ActivityController.h"
#include "game/events/signin/DailyRwdView.h"
#include "game/events/signin/NewPlayerQianDaoView.h"
#include "game/items/rewards/RewardTile.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/scripts/LuaController.h"
#include "game/store/GoldPacks.h"
#include "game/store/GoldShop.h"
#include "game/store/PackPanel.h"
#include "game/texts/items/GoldStore.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/CloseButton.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// The frame of what is sold. Those of daily rewards stay when a pack has come.
struct OfferFrame : RechargeACTVCell, GoldShop {
    using RechargeACTVCell::RechargeACTVCell;
};

/// A month card's days, its first two daily rewards and its price.
class MonthCardPayCell : public CCAniNode {
public:
    // Copies the id and the price, so the cell doesn't depend on the pack's record later. The
    // button gets its title before the early return, so the price shows even when there is no card
    // or no reward to list.
    MonthCardPayCell(const GoldExchangeItem& pack, PopupBaseView* frame)
        : m_frame(frame), m_packId(pack.id), m_price(GoldPacks::priceOf(pack)) {
        setLayout("MonthCardSaleActView");
        setAnchorPoint({0, 0});
        CCCommonUtils::setButtonTitle(m_costBtn, textFor(Text::buyForPrice, m_price));
        auto* card = GoldPacks::monthCardOf(pack.id);
        if (!card || !card->reward) return;
        m_percentLabel->setString(CC_CMDITOA(card->getCount()) + textFor(Text::shortDays));
        ListRows rewards;
        // Shows at most two rewards: of five, those at 0 and 1; of one, just that one.
        for (size_t i = 0; i < std::min<size_t>(card->reward->size(), 2); ++i)
            rewards.add<RewardTile>(card->reward->dictionary(i));
        ListView::create(m_itemsNode)->show(std::move(rewards));
    }

    Node* getBoard() const { return m_touchNode; }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_touchNode, m_percentLabel, m_itemsNode, m_costBtn));
        layout.handler("onCloseBtnClick", this, &MonthCardPayCell::onCloseBtnClick);
        layout.handler("onClickCostBtn", this, &MonthCardPayCell::onClickCostBtn);
        layout.handler("onTipClick", this, &MonthCardPayCell::onTipClick);
    }

    void onClickCostBtn() {
        // The id is copied first because the frame holds this cell: closing the frame may destroy
        // the cell and m_packId with it. Closing before buying also keeps the offer from lying
        // over what the purchase opens.
        auto packId = m_packId;
        onCloseBtnClick();
        GoldPacks::buy(packId);
    }

    void onTipClick() {
        openPopup(TipsView::create(textFor(Text::monthCardPrice, m_price) + "\n" + textFor(Text::monthCardNoRenewal) + "\n" +
                                   textFor(Text::monthCardTakeRewards)));
    }
    void onCloseBtnClick() { m_frame->closeSelf(); }

    Sheets m_sheets{Sheet::newUI(2)};
    PopupBaseView* m_frame;  // holds this
    std::string m_packId, m_price;
    CCSafeObject<NineSlice> m_touchNode;
    CCSafeObject<Label> m_percentLabel;
    CCSafeObject<Node> m_itemsNode;
    CCSafeObject<ControlButton> m_costBtn;
};

// The particles start from the middle of the window's upper edge: in a window of 640 by 960, from
// (320, 960).
Node* fallingPetals() {
    Size window = windowSize();
    auto* petals = Node::create();
    petals->setPosition(window.width / 2, window.height);
    addParticles(petals, "Petal", 2);
    return petals;
}

}  // namespace

GoldExchangeItem* RechargeACTVCell::offerToShow() {
    // The script is asked only about plain packs, by their theme word.
    auto* pack = GoldPacks::bestOffer([](auto& plain) { return scripts().showNoramlIcon(plain.popup_image); });
    // When the best offer is a limited sale with the theme "month", the result is null; no
    // second-best offer is looked for.
    bool hasNoPopup = pack && pack->type == PackType::LimitedSale && pack->popup_image == "month";
    return hasNoPopup ? nullptr : pack;
}

RechargeACTVCell* RechargeACTVCell::create(Caller caller) {
    auto* pack = offerToShow();
    if (!pack) return nullptr;

    auto* frame = make<OfferFrame>(caller);
    bool isFirstPurchase = pack->type == PackType::LimitedSale && pack->popup_image == PackTheme::FirstPurchase;
    // A first purchase has its own layout and is never given to a script.
    bool hasScript = !isFirstPurchase && scripts().checkLuaValid(pack->popup_image, pack->md5, pack->type);
    // When the script adds nothing, the same frame goes on to take the built-in panel below.
    if (hasScript && frame->hostScripted(*pack)) return frame;
    auto* panel = PackPanel::create(pack->id, isFirstPurchase ? "GoldExchangeFirstPayActView" : "GoldExchangeSaleActView",
                                    PackPanel::AtEnd::ClosesItsView);
    if (pack->popup_image == "lover") frame->addChild(fallingPetals());
    return frame->host(panel, panel->getBoard());
}

RechargeACTVCell* RechargeACTVCell::createMonthCard(Caller caller) {
    auto* pack = GoldPacks::cardToOffer();
    if (!pack) return nullptr;
    auto* frame = make<OfferFrame>(caller);
    // The cell gets the frame because its close and buy buttons must close the whole popup, not
    // just the cell.
    auto* offer = make<MonthCardPayCell>(*pack, frame);
    return frame->host(offer, offer->getBoard());
}

RechargeACTVCell* RechargeACTVCell::createDailyRwd(Caller caller) {
    // The calendar is made before the frame, so that a null here leaves no empty frame behind.
    auto* calendar = DailyRwdView::create();
    if (!calendar) return nullptr;
    auto* frame = make<RechargeACTVCell>(caller);
    // Centres the calendar in height only: 600 high in a frame of 960, it stands at y = 180.
    calendar->setPosition(0, (frame->getContentSize().height - calendar->getContentSize().height) / 2);
    frame->addChild(calendar);
    calendar->closeOnTapBeside(*frame);
    return frame;
}

RechargeACTVCell* RechargeACTVCell::createDailyGuideRwd(Caller caller) {
    auto* days = NewPlayerQianDaoPopView::create();
    if (!days) return nullptr;
    auto* frame = make<RechargeACTVCell>(caller);
    frame->addChild(days);
    return frame;
}

// The frame takes the size of the whole window; createDailyRwd relies on this when it centres the
// calendar.
RechargeACTVCell::RechargeACTVCell(Caller caller) : m_caller(caller) {
    setModelLayerOpacity(180);
    setContentSize(windowSize());
    GoldPacks::tellFailuresOn(this);
}

// The base class cleans up first, so this popup is done with before another may open. The argument
// is true for Greeting and false for Script.
void RechargeACTVCell::cleanup() {
    PopupBaseView::cleanup();
    events().enterGameOpenView(m_caller == Greeting);
}

// Returns the frame itself, so that a factory can end with this call.
RechargeACTVCell* RechargeACTVCell::host(Node* view, Node* board) {
    addChild(view);
    closeOnTapOutside(board);
    return this;
}

bool RechargeACTVCell::hostScripted(const GoldExchangeItem& pack) {
    // The number of children is the only sign of success. With 1 before and 1 after, the script
    // drew nothing and the result is false; with 2 after, the last child is taken as the board. A
    // script must therefore add its board last.
    size_t ownParts = getChildrenCount();
    scripts().showExchangeSale(this, &pack);
    if (getChildrenCount() == ownParts) return false;
    auto* board = getChildren().back().get();
    addCloseButton(board);
    closeOnTapOutside(board);
    m_scriptedPack = pack.id;
    everySecond(&RechargeACTVCell::closeAtEndOfSale);
    return true;
}

// Does for a scripted offer what AtEnd::ClosesItsView does for a panel. A pack that can no longer
// be found leaves the frame open.
void RechargeACTVCell::closeAtEndOfSale() {
    auto* pack = GoldPacks::find(m_scriptedPack);
    if (pack && !GoldPacks::isOnSale(*pack)) leaveView(this);
}
