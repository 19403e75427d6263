/*
 * Shows an event's offers and the player's stock of the items that they cost. Offers, counts and
 * prices are read anew from the activity and tool controllers at each redraw. News drives the
 * view: a tap on a row opens or closes it, a confirmed exchange sets the busy flag, and the
 * server's answer starts a timer that clears the flag when the icons have rolled. A refusal clears
 * it at once. Each request must set the flag, and each way out of it must clear it, or the buttons
 * stay disabled.
 */
#include "game/events/exchange/ActivityExcNewView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/Unasked.h"
#include "game/events/ActivityController.h"
#include "game/events/exchange/ActivityExcNewCell.h"
#include "game/events/model/ExchangeOffers.h"
#include "game/events/News.h"
#include "game/items/mall/StoreView.h"
#include "game/items/ToolController.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/scripts/LuaController.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

// An end time of 0 means that the event has no end. Otherwise the start belongs to the period and
// the end does not: from 100 to 200, trading runs at 100 and at 199, but not at 200.
bool isTrading(const std::string& eventId) {
    auto* event = events().getActObj(eventId);
    if (!event || !events().exchangeRefresh.contains(eventId)) return false;
    bool isEndless = event->endTime == 0;
    return gameTime() >= event->startTime && (isEndless || gameTime() < event->endTime);
}

// The event is read here and not kept; later methods find their data by the copied id. The layout
// has to load before the bound nodes are used.
bool ActivityExcNewView::init(const ActivityEventObj* event) {
    if (!event || !setLayout("ActivityExcNewView")) return false;
    closeOnTapOutside(m_touchNode);
    onTap(m_touchNode, &ActivityExcNewView::collapse);
    m_activityId = event->id;
    m_isScripted = scripts().checkActLuaValid(event);
    m_titleLabel->setString(event->name);
    m_infoLabel->setString(textFor(event->descInfo));
    CCCommonUtils::setButtonTitle(m_buyBtn, m_isScripted ? scripts().getBuyBtnLabel(m_activityId) : textFor(Text::exchangeStore));
    m_collectLabel->setString(m_isScripted ? scripts().getCollectLabel(m_activityId) : textFor(Text::exchangeToCollect));
    m_list = ListView::create(m_listNode);
    m_list->setBounceable(false);

    // Comes before the first filling, so that the answer to a request made there finds its
    // observer.
    listen();
    fillBy(&ActivityExcNewView::fill);
    refillAfter(this, StateKind::Goods, &ActivityExcNewView::onGoodsChanged);
    return true;
}

void ActivityExcNewView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_titleLabel, m_infoLabel, m_iconMainNode, m_labelMainNode, m_collectLabel, m_listNode,
                           m_buyBtn, m_refreshBtn, m_goldLabel));
    layout.handler("onClickCloseBtn", this, &ActivityExcNewView::closeSelf);
    layout.handler("onClickTipBtn", this, &ActivityExcNewView::onClickTipBtn);
    layout.handler("onClickBuyBtn", this, &ActivityExcNewView::onClickBuyBtn);
    layout.handler("onClickRefreshBtn", this, &ActivityExcNewView::onClickRefreshBtn);
}

// Needs an offer as well as the refresh data: with the data but no rows it gives null, and fill()
// then asks the server. Callers fetch the pointer anew and don't keep it.
Act2RefrshInfo* ActivityExcNewView::refreshInfo() const {
    auto* found = findIn(events().exchangeRefresh, m_activityId);
    return found && rowCount() > 0 ? found : nullptr;
}

int ActivityExcNewView::rowCount() const {
    auto* found = findIn(events().exchangeEntries, m_activityId);
    return found ? int(found->size()) : 0;
}

void ActivityExcNewView::listen() {
    observe(News::offersCame, &ActivityExcNewView::showOffers);
    observe(News::offerHeadTapped, &ActivityExcNewView::toggleRow);
    observe(News::offerBodyTapped, &ActivityExcNewView::collapse);
    observe(News::exchangeConfirmed, &ActivityExcNewView::beginRequest);
    observe(News::offersRenewed, &ActivityExcNewView::onRefreshed);
    observe(News::exchanged, &ActivityExcNewView::onExchanged);
    // A refused request brings no icons to roll, so the buttons are freed without a timer.
    for (auto failure : {News::offersRefused, News::renewalRefused, News::exchangeRefused})
        observe(failure, [this] { setBusy(false); });
}

void ActivityExcNewView::fill() {
    if (refreshInfo()) showOffers();
    else requestOffers();
}

/// Asks for the offers, which are forgotten whenever new log-in data come. Their rows stay until the answer, and so does the
/// place the player has scrolled to.
void ActivityExcNewView::requestOffers() {
    if (!events().exchangeRefresh.contains(m_activityId)) return refreshTabView();  // the event is over
    // Stays set until the offers come and showOffers() clears it, or until the refusal handler in
    // listen() does.
    setBusy(true);
    Waiting waiting(m_listNode);
    Unasked unasked(false);  // without offers the player can exchange nothing
    events().startGetAct6Data();
}

// The flag also makes toggleRow(), collapse(), onGoodsChanged() and confirmFun() do nothing, so
// taps on rows are ignored as well as the two buttons.
void ActivityExcNewView::setBusy(bool isBusy) {
    m_isBusy = isBusy;
    m_refreshBtn->setEnabled(!isBusy);
    m_buyBtn->setEnabled(!isBusy);
}

void ActivityExcNewView::showOffers() {
    setBusy(false);
    refreshTopIcons();
    refreshTabView();
    refreshRefBtn();
}

/// Shows the offers anew, but not during an exchange: what that takes and brings is shown at its end.
void ActivityExcNewView::onGoodsChanged() {
    if (!m_isBusy) showOffers();
}

void ActivityExcNewView::refreshTopIcons() {
    constexpr float width = 525, besideIcon = 47, lineHeight = 30;
    // Tested before the old icons are removed, so they stay while the offers are unknown.
    if (!refreshInfo()) return;
    m_iconMainNode->removeAllChildren();
    m_labelMainNode->removeAllChildren();
    auto& ids = refreshInfo()->exchangeIds;
    // The width is split evenly, with at least 1 as divisor in case there are no ids. Three items
    // get 175 each: icons at 0, 175 and 350, and 128 for each count beside its icon.
    float share = width / float(std::max<size_t>(ids.size(), 1));
    for (size_t i = 0; i < ids.size(); ++i) {
        float x = share * float(i);
        auto* icon = make<Node>();
        icon->setPositionX(x);
        ActivityController::createGoodsIcon(icon, ids[i], 40);
        m_iconMainNode->addChild(icon);

        // An item that the tool controller doesn't find counts as 0.
        auto* item = tools().findTool(intOf(ids[i]));
        auto* count = Label::create(amountText(item ? item->getCNT() : 0), 20);
        count->setColor({255, 234, 214});
        count->setAnchorPoint({0, 0.5f});
        count->setAlignment(HorizontalAlignment::Left, VerticalAlignment::Center);
        count->setShrinks(true);
        count->setDimensions({share - besideIcon, lineHeight});
        count->setPositionX(x);
        m_labelMainNode->addChild(count);
    }
}

// Builds all rows anew. The cell's expanded state and the row's height both come from
// m_expandedRow, so they agree.
void ActivityExcNewView::refreshTabView() {
    ListRows rows;
    for (int row = 1; row <= rowCount(); ++row) {
        auto& entry = rows.add<ActivityExcNewCell>(m_activityId, row, row == m_expandedRow);
        if (row == m_expandedRow) entry.setHeight(ActivityExcNewCell::openHeight);
    }
    m_list->show(std::move(rows));
}

void ActivityExcNewView::refreshRefBtn() {
    if (auto* info = refreshInfo()) showGoldPrice(m_goldLabel, info->price());
}

void ActivityExcNewView::toggleRow(int row) {
    // While a row is open, a tap on any head just closes it: with row 2 open, a tap on row 4
    // closes row 2, and the next tap opens row 4. During a request collapse() does nothing, so the
    // tap is lost.
    if (m_isBusy || m_expandedRow != 0) return collapse();
    m_expandedRow = row;
    refreshTabView();
    // Follows the rebuilding, which gives the row its open height. The list counts from 0, so row
    // 4 is its entry 3.
    m_list->reveal(row - 1);
}

void ActivityExcNewView::collapse() {
    // The busy test comes first, so that the open row isn't forgotten without a redraw. The
    // exchange yields the old row, and the list is rebuilt only if one was open.
    if (!m_isBusy && std::exchange(m_expandedRow, 0) != 0) refreshTabView();
}

void ActivityExcNewView::beginRequest() {
    // Must precede setBusy(), since collapse() does nothing once the flag is set.
    collapse();
    setBusy(true);
}

void ActivityExcNewView::startRefresh() {
    beginRequest();
    Waiting waiting;  // over all: a view that is closed and opened again would know of no request
    events().startAct6Refresh(m_activityId);
}

// Also runs as the dialog's answer, which may come much later, so it checks the offers, the flag
// and the price again.
void ActivityExcNewView::confirmFun() {
    auto* info = refreshInfo();
    if (!info || m_isBusy) return;
    if (!tellIfTooLittleGold(info->price())) startRefresh();
}

void ActivityExcNewView::onRefreshed() {
    float longest = 0;
    // Rows are tried from 1 until no offer is found. With rolling times of 1.2, 2 and 1.6 seconds,
    // the screen is freed after 2.
    for (int row = 1; auto* offer = events().findOffer(m_activityId, row); ++row)
        longest = std::max(longest, ActivityExcNewCell::rollingTime(*offer));
    endAfter(longest, News::renewalShown, 0);
}

void ActivityExcNewView::onExchanged(int row) {
    auto* offer = events().findOffer(m_activityId, row);
    // An offer that rolls for 2 seconds keeps the screen for 4.5, the pause included. If the offer
    // is gone the delay is 0, but the end still runs and clears the flag.
    endAfter(offer ? ActivityExcNewCell::exchangePause + ActivityExcNewCell::rollingTime(*offer) : 0, News::exchangeShown, row);
}

/// Frees the screen when the icons have settled. It counts the time itself: a row that is out of sight can't tell.
void ActivityExcNewView::endAfter(float seconds, NewsName news, int row) {
    auto end = [=, this] {
        setBusy(false);
        refreshTopIcons();
        refreshRefBtn();
        // The rows are rebuilt only if their number has changed.
        if (m_list->count() != rowCount()) refreshTabView();
        // Posted last, when the view is already free and its figures are new. Row 0 stands for no
        // single row and is sent as null.
        post(news, row ? boxed(row) : nullptr);
    };
    setBusy(true);
    runAction(actions::sequence({actions::delay(seconds), actions::call(end)}));
}

void ActivityExcNewView::onClickRefreshBtn() {
    auto* info = refreshInfo();
    if (!info) requestOffers();
    else if (info->refresh == info->freeNum) askToPayForOffers();
    else confirmFun();
}

/// Asks whether to pay for other offers, once a day. The question ends with the day: a new one brings other offers, and changes
/// that cost nothing.
void ActivityExcNewView::askToPayForOffers() {
    // The next midnight is noted when the question opens; a different value later means that the
    // day has changed.
    auto isSameDay = [midnight = state().getTomorrowTime()] { return state().getTomorrowTime() == midnight; };
    // The price is read without a test for null, so the caller must have checked refreshInfo(), as
    // onClickRefreshBtn() does.
    if (auto* dialog = YesNoDialog::show(textFor(Text::askGoldForOffers, CC_CMDITOA(refreshInfo()->price())),
                                         Callback::create(this, &ActivityExcNewView::confirmFun)))
        dialog->holdsWhile(isSameDay);
}

void ActivityExcNewView::onClickBuyBtn() { openFromPopup<StoreView>(StoreType::Mall); }

void ActivityExcNewView::onClickTipBtn() {
    auto text = m_isScripted ? scripts().getActTips(m_activityId) : textFor(Text::exchangeRules);
    openPopup(TipsView::create(text + "\n \n", HorizontalAlignment::Left));
}
