/*
 * Leads a purchase from the player's tap to a store and follows it until the store reports or the
 * player returns. Both ways to buy pass through `buyOnce`, which looks for an unsettled order of
 * the same pack before anything is opened. The pack and the receiver are then put into `m_itemId`
 * and `m_donateUID`, which must happen before `leaveFor` reads them. `m_payState` holds back a
 * second payment where reports can't be told apart, while `StoreVisits` remembers who went to buy
 * what, for receipts that come later.
 */
#include "game/purchase/PayController.h"

#include "engine/base/Log.h"
#include "game/base/DeviceStore.h"
#include "game/base/DeviceTime.h"
#include "game/base/java/AppActivity.h"
#include "game/base/java/JavaCall.h"
#include "game/base/LocalController.h"
#include "game/channel/AppLibHelper.h"
#include "game/models/State.h"
#include "game/purchase/Billing.h"
#include "game/purchase/OrderCache.h"
#include "game/purchase/PaymentCommands.h"
#include "game/purchase/StoreVisits.h"
#include "game/quests/AchievementController.h"
#include "game/store/gold/RechargePopupView.h"
#include "game/store/GoldPacks.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// How a purchase has ended, as the app reports it.
enum ResultType : int { NotInitialised = 1, Failed = 2, Cancelled = 3, Finished = 4 };

const std::string& channel() { return state().analyticID; }

void recordAttempt(const std::string& packId) {
    if (!PayRecordCommand::isSendRecord) (new PayRecordCommand(packId, channel()))->sendAndRelease();
}

/// Some stores know a pack by its id, others only by the name of its product. Empty when the player's store has no price for the
/// pack.
std::string localPriceOf(const std::string& packId) {
    // A Java call that yields nothing counts as a store without a price.
    auto ask = [](const std::string& name) {
        return callJava<std::string>(Billing::googlePlay, "getPriceforPay", name).value_or("");
    };
    auto price = ask(packId);
    auto* pack = GoldPacks::find(packId);
    return price.empty() && pack ? ask(pack->product_id) : price;
}

}  // namespace

void PayController::initGoogle() {
    if (!callJava(Billing::payment, "callPayInit")) logInfo("JNI: pay google method callPayInit not found!");
}

void PayController::callPayment(const GoldExchangeItem* pack) {
    buyOnce(*pack, "", [this](auto& pack) { buyForOneself(pack); });
}

void PayController::callPaymentToFriend(const GoldExchangeItem* pack, String toUid) {
    // The closure keeps its own copy of `toUid`, because the player may answer the question long
    // after this call has returned.
    buyOnce(*pack, toUid, [=, this](auto& pack) { buyForFriend(pack, toUid); });
}

void PayController::buyOnce(const GoldExchangeItem& pack, String receiver, std::function<void(const GoldExchangeItem&)> buy) {
    // The receiver is part of the name, so an open gift to one friend blocks neither the same gift
    // to another nor the pack for the player himself.
    auto paidFor = OrderCache::packFor(receiver, pack.id);
    if (isUnconfirmed(paidFor)) return tellAndCheckAgain(paidFor);
    if (!hasOrder(paidFor)) return buy(pack);
    // The id is captured, not the pack: a fresh list from the server may replace the packs while
    // the dialog is open. The pack is therefore looked up again, and may be gone or past by then.
    auto onYes = [=, this, id = pack.id](Object*) {
        auto* pack = GoldPacks::find(id);
        bool isSettled = !hasOrder(paidFor);  // the player may not want twice what the order has brought
        if (!pack || GoldPacks::isPast(*pack) || isSettled) return;
        OrderCache::agreeToPayAgain(paidFor);
        buy(*pack);
    };
    if (auto* question = YesNoDialog::show(textFor(Text::askToPayAgain), Callback::create(this, onYes)))
        question->showCancelButton();
}

void PayController::buyForOneself(const GoldExchangeItem& pack) {
    // The receiver of an earlier gift must not stay behind for a purchase of one's own.
    m_donateUID.clear();
    if (integerOf(pack.id) > 0) recordAttempt(pack.id);
    setItemId(pack.id);
    beginVisit(pack.id);
    AchievementController::doGooglePay(pack.id, player().uid);
}

void PayController::buyForFriend(const GoldExchangeItem& pack, String toUid) {
    m_donateUID = toUid;
    recordAttempt(pack.id);
    // Must come before the store is opened: `payGoogle` hands over `m_itemId`, and `leaveFor`
    // notes it for the visit.
    setItemId(pack.id);
    auto& uid = player().uid;
    if (GlobalData::isGoogle()) return payGoogle(pack.product_id);
    if (channel() != "ovrinTelvo") return payAndroidToUid(pack.id, pack.dollar, pack.gold_doller, uid, m_donateUID);
    openFromPopup<RechargePopupView>(&pack, uid);
}

void PayController::payTelvo(String itemId, String dollar, String goldDollar, String uid, String channel) {
    auto& isAway = state().isLeavingForExternal;
    // Raised before the call, so that it already holds when the store comes to the front. If no
    // store opens, both the visit and the flag are taken back.
    isAway = true;
    beginVisit(itemId);
    if (callJava(Billing::channelStore, "payClicked", itemId, dollar, goldDollar, uid, channel)) return;
    endVisit();
    isAway = false;
}

void PayController::removeWebView() {
    if (auto activity = callJava<AppActivity>("org/jor/Qo/Qo", "getInstance")) activity->call("removeWebView");
}

void PayController::payGoogle(String productId) {
    if (!beginPayment()) return;
    if (leaveFor([&] { return callJava(Billing::payment, "callBuyGold", productId, m_itemId, m_donateUID); })) return;
    logInfo("JNI: pay google method callBuyGold not found!");
    // Without this the player would be refused another try until the longest wait is over.
    m_payState = Idle;
}

void PayController::payAndroidToUid(String itemId, String dollar, String goldDollar, String uid, String toUid) {
    payAtChannelStore(itemId, dollar, [&] {
        return callJava(Billing::channelStore, "payClickedToUser", itemId, dollar, goldDollar, uid, toUid);
    });
}

void PayController::payAtChannelStore(String itemId, String dollar, const std::function<bool()>& openStore) {
    // Only this channel takes the lock. For the others `m_payState` is left alone, so it must not
    // be reset for them below either.
    bool isOneAtATime = channel() == "tstore";
    if (isOneAtATime && !beginPayment()) return;
    AppLibHelper::triggerEventPurchaseInit(dollar, itemId);
    if (!leaveFor(openStore) && isOneAtATime) m_payState = Idle;
}

bool PayController::leaveFor(const std::function<bool()>& openStore) {
    state().isLeavingForExternal = state().isPaying = true;
    // The visit is noted before the store opens, so that even a very quick receipt finds it.
    beginVisit(m_itemId, m_donateUID);
    if (openStore()) return true;
    endVisit();
    state().isLeavingForExternal = state().isPaying = false;
    return false;
}

bool PayController::beginPayment() {
    // For a store that neither opens nor answers. From a store that has opened, the player comes back.
    constexpr int longestWait = 60;
    // A payment begun 20 seconds ago refuses the next one; from 60 seconds on the old one no
    // longer counts, whatever its state.
    if (m_payState != Idle && secondsSince(m_startedAt) < longestWait) {
        logInfo("current payment is not finished!");
        return false;
    }
    m_payState = Started;
    m_startedAt = deviceTime();
    forgetPurchase();  // what the app reports next is about another
    return true;
}

void PayController::tellAndCheckAgain(String pack) {
    CCCommonUtils::flyText(textFor(Text::purchaseNotConfirmedYet));
    for (auto& order : OrderCache::orders())
        if (order.pack == pack) state().purchaseRecords.erase(order.orderId);  // a refusal need not be the last word
    checkLostOrders();
}

void PayController::endWithoutPayment() {
    m_payState = Idle;
    // A pause time that is set means that the game is in the background. The visit then stays open
    // until `comeBack` ends it.
    bool isInStore = state().pauseTime != 0;
    if (isInStore) m_endsOnReturn = true;
    else endVisit();
}

void PayController::onPayCallback(int type, String message) {
    // Once a purchase is reported as finished, further reports are dropped until the state
    // changes. In `Idle` they still pass, so a report that comes after the player's return is
    // heard.
    if (m_payState == StoreHasAnswered) return logInfo("pay callback state error: {} state can't callback!", int(m_payState));
    switch (type) {
        case NotInitialised: logInfo("pay callback : not init"); break;
        case Failed: logInfo("pay callback : pay failed! with error:{}", message); break;
        case Cancelled: logInfo("pay callback : pay canceled!"); break;
        case Finished: logInfo("pay callback : pay finished!"); break;
        default: return logInfo("pay callback type error!");
    }
    // A finished purchase keeps its visit, which the receipt needs to find its buyer and pack. A
    // late report in `Idle` must not lock the state again.
    if (type != Finished) endWithoutPayment();
    else if (m_payState == Started) m_payState = StoreHasAnswered;  // its receipt is still to come
    payForGoldFinished(type);
}

void PayController::comeBack() {
    m_payState = Idle;
    // The flag is cleared as it is read, so one report of a failed payment ends one visit at most.
    if (std::exchange(m_endsOnReturn, false)) endVisit();
}

void PayController::beginVisit(String packId, String receiver) {
    m_placeOfPurchase = {};
    m_customer = player().uid;
    // What a store said about the previous visit must not end this one when the player returns.
    m_endsOnReturn = false;
    StoreVisits::begin(packId, receiver);
}

void PayController::endVisit() {
    // The first report empties `m_customer`, so a second one compares an empty text with the uid
    // and ends nothing. A different lord's uid doesn't match either.
    if (std::exchange(m_customer, "") == player().uid) StoreVisits::endLatest();
}

void PayController::setItemId(String packId) {
    m_itemId = packId;
    // Kept on the device as well, where `OrderCache` finds it for a receipt that names no pack,
    // even after a restart.
    remember(Billing::rememberedPack, packId);
}

void PayController::setGoldExchangeSaleBoughtFlag(String packId, bool bought) {
    auto* pack = GoldPacks::find(packId);
    if (pack && pack->type == PackType::LimitedSale) pack->saleBought = bought;
}

std::string PayController::getDollarText(String dollar, String packId) const {
    auto localPrice = state().gameVersion == 1 ? localPriceOf(packId) : "";
    // With no local price, a dollar text of "4.99" is shown followed by the currency text.
    return localPrice.empty() ? dollar + textFor(Text::dollarsAfterNumber) : localPrice;
}

void PayController::showErrorDialog() const {
    auto store = GlobalData::isGoogle() ? "Google" : channel();
    // The message names the store, so without a name none is shown.
    if (!store.empty()) YesNoDialog::showYesDialog(textFor(Text::purchaseNeedsSignIn, store));
}
