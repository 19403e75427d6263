// What becomes of a store's receipt.

#include "engine/base/Log.h"
#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/JavaCall.h"
#include "game/base/LocalController.h"
#include "game/base/text/RefusalText.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/purchase/Billing.h"
#include "game/purchase/OrderCache.h"
#include "game/purchase/OrderChecks.h"
#include "game/purchase/PayController.h"
#include "game/purchase/PaymentCommands.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;
using namespace CCCommonUtils;

namespace {

bool isGift(const std::string& pack) { return pack.find(OrderCache::beforeReceiver) != pack.npos; }

/// Whether the server has refused to settle an order during this log-in, or it can't be sent at all.
bool isPassedOver(const CachedOrder& order) { return state().purchaseRecords.contains(order.orderId); }

struct Delivery {
    std::string packId, receiver;
};

/// Nothing for a gift that lacks its pack or its receiver.
std::optional<Delivery> deliveryOf(const std::string& pack) {
    // Without a separator the whole text is the pack: "17" gives pack "17" and no receiver. "17",
    // the separator and "42" give pack "17" for receiver "42".
    if (!isGift(pack)) return Delivery{pack, ""};
    auto parts = split(pack, OrderCache::beforeReceiver);
    if (parts[0].empty() || parts[1].empty()) return std::nullopt;
    return Delivery{parts[0], parts[1]};
}

/// Has the server verify an order with these parameters of the store's own.
CommandBase* androidCheck(const CachedOrder& order, const std::map<std::string_view, std::string>& proof) {
    // The caller owns the new command: `verifyCached` gives it up by sending it, `takeLateAnswer`
    // by an explicit release.
    auto* check = new PaymentAndroidCommand(order);
    for (auto& [key, value] : proof) check->putParam(key, value);
    return check;
}

// Nstore's payment sequence was filed as the order's id, so the same value goes out twice: as
// "orderId" from the base command and as "paymentSeq" from here.
CommandBase* nstoreCheck(const CachedOrder& order) {
    return androidCheck(order, {{"nonce", order.proof}, {"paymentSeq", order.orderId}});
}
CommandBase* cafebazaarCheck(const CachedOrder& order) {
    return androidCheck(order, {{"purchaseToken", order.proof}, {"sku", order.product}});
}
CommandBase* tencentCheck(const CachedOrder& order) { return androidCheck(order, {{"openid", order.proof}}); }

CommandBase* tstoreCheck(const CachedOrder& order) { return new PaymentTstoreCommand(order); }

/// For the stores where the player can buy a gift. Null for one that lacks its pack or its receiver.
template <class Check>
CommandBase* deliveryCheck(const CachedOrder& order) {
    auto delivery = deliveryOf(order.pack);
    if (delivery) return new Check(order, delivery->packId, delivery->receiver);
    logWarning("order {} is a gift for nobody, or of nothing", order.orderId);
    // Null tells `verifyCached` that nothing was sent, so `checkPurchaseInfoList` passes over the
    // order instead of waiting for an answer.
    return nullptr;
}

CommandBase* googleCheck(const CachedOrder& order) {
    auto name = order.productName();
    auto delivery = deliveryOf(order.pack);
    // The pack stands in only when the order has no product name. Unlike in `deliveryCheck`, a
    // gift that lacks its pack or receiver is still sent, with whatever name there is.
    return new PaymentCommand(order, name.empty() && delivery ? delivery->packId : name);
}

/// Tells why an order was refused. It is kept, and checked again with the next log-in.
void tellRefusal(const NetResult* result) {
    if (result->getErrorCode() == NetResult::ConnectionLost) return;  // `OrderChecks` tells of it
    auto* error = dynamic_cast<TextValue*>(result->getData());
    auto reason = error ? withoutGaps(textFor(error->string())) : "";
    YesNoDialog::showYesDialog(reason.empty() ? textFor(Text::purchaseNotConfirmedYet) : reason);
}

}  // namespace

void PayController::callPaymentCheck(String orderId, String purchaseTime, String productId, String purchaseData,
                                     String signature) {
    logInfo("callPaymentCheck productId: {}", productId);
    // The fields are filled by position. `PaymentCommand` sends the signature on as
    // "purchaseToken" and the purchase data as "packageName", so moving a value here changes what
    // the server gets.
    takeReceipt({CachingStore::Google, orderId, signature, productId, "", purchaseData, purchaseTime});
}

void PayController::callPaymentTstoreSendGoods(String txid, String receipt, String packId) {
    auto& store = deviceStore();
    store.set("tstore_txid_cache", txid);
    store.set("tstore_receipt_cache", receipt);
    if (!packId.empty()) store.set(Billing::rememberedPack, packId);
    takeReceipt({CachingStore::Tstore, txid, receipt, "", packId});
}

void PayController::callPaymentNstoreSendGoods(String paymentSeq, String nonce, String packId) {
    takeReceipt({CachingStore::Nstore, paymentSeq, nonce, "", packId});
}

void PayController::callPaymentAmazonSendGoods(String productType, String purchaseTime, String sku, String amazonUserId,
                                               String orderId, String packId) {
    takeReceipt({CachingStore::Amazon, orderId, amazonUserId, sku, packId, productType, purchaseTime});
}

void PayController::callPaymentCafebazaarSendGoods(String orderId, String purchaseToken, String sku, String packId) {
    takeReceipt({CachingStore::Cafebazaar, orderId, purchaseToken, sku, packId});
}

void PayController::callPaymentTencentSendGoods(String orderId, String openId, String packId) {
    takeReceipt({CachingStore::Tencent, orderId, openId, "", packId});
}

void PayController::takeReceipt(CachedOrder order) {
    // Asked before `add`, because afterwards a new order would look like a repeated one. Only a
    // new one begins its checks.
    bool isNew = !OrderCache::isOpen(order.orderId);  // stores repeat what is not settled
    order = OrderCache::add(std::move(order));
    if (isNew) orderChecks().begin(order.orderId);
    // An order that `isOwn` turns down has been handed to the cache but isn't sent. Where nothing
    // is sent, no reply will come to end the wait, so it ends here.
    if (!OrderCache::isOwn(order) || !verifyCached(order)) {
        m_payState = Idle;
        return theGame().removeWaitInterface();
    }
    // The flag holds only for the time being: `VerificationCommand::handleRecieve` takes it back
    // when the server answers.
    setGoldExchangeSaleBoughtFlag(order.pack, true);  // a gift's `pack` is none on sale: it names the receiver, too
    if (order.store == CachingStore::AppStore && !isGift(order.pack)) theGame().showWaitInterface();
}

bool PayController::verifyCached(const CachedOrder& order) {
    auto* check = checkOf(order);
    if (check) check->sendAndRelease();
    // The command may already be destroyed here, so the pointer is only compared with null.
    return check;
}

// How one store's orders are verified. A new store needs a row in the table of `verificationAt`:
// without one its orders can't be sent, and `hasOrder` doesn't count them. A row that names no
// `onReply` gets the handler that reports to the channel store.
struct PayController::Verification {
    std::string_view store;
    CommandBase* (*checkOf)(const CachedOrder&);
    void (PayController::*onReply)(NetResult*) = &PayController::onCallPaymentAndroidCallback;
};

const PayController::Verification* PayController::verificationAt(std::string_view store) {
    static constexpr Verification all[] = {
        {CachingStore::Google, googleCheck, &PayController::onCallPaymentCheckCallback},
        {CachingStore::AppStore, deliveryCheck<PaymentIOSCommand>, &PayController::onCallPaymentServerCallback},
        {CachingStore::Amazon, deliveryCheck<PaymentAmazonCommand>},
        {CachingStore::Tstore, tstoreCheck},
        {CachingStore::Nstore, nstoreCheck},
        {CachingStore::Cafebazaar, cafebazaarCheck},
        {CachingStore::Tencent, tencentCheck},
    };
    auto* found = std::ranges::find(all, store, &Verification::store);
    return found == std::end(all) ? nullptr : found;
}

CommandBase* PayController::checkOf(const CachedOrder& order) {
    auto* verification = verificationAt(order.store);
    auto* check = verification ? verification->checkOf(order) : nullptr;
    if (check) check->setCallback(hearing(this, verification->onReply));
    return check;
}

void PayController::onCallPaymentCheckCallback(NetResult* result) {
    m_payState = Idle;
    theGame().removeWaitInterface();
    // A refusal returns before Java is told, so "onConsumeCallback" hears only of orders whose
    // verdict was applied.
    if (!result->isSuccess()) return tellRefusal(result);
    auto* outcome = castDict(result->getData());
    logInfo("onConsumeCallback:{}", outcome->text("orderId"));
    callJava(Billing::googlePlay, "onConsumeCallback", outcome->text("orderId"), player().uid, outcome->integer("status"));
}

void PayController::onCallPaymentServerCallback(NetResult* result) {
    deviceStore().set(Billing::rememberedPack, "");
    m_donateUID.clear();
    m_payState = Idle;
    theGame().removeWaitInterface();
    if (!result->isSuccess()) tellRefusal(result);
}

void PayController::onCallPaymentAndroidCallback(NetResult* result) {
    m_payState = Idle;
    if (!result->isSuccess()) return tellRefusal(result);
    auto* outcome = castDict(result->getData());
    callJava(Billing::channelStore, "onConsumeCallback", outcome->text("orderId"), outcome->integer("status"));
}

// Works through the cache one order at a time: `addToPurchaseIdList` and `passOver` call it again.
// Take A, already passed over, B of an unknown store and C, which can be sent. The first call
// skips A, marks B, sends C and returns. Once C is finished or passed over, the next call finds
// nothing to send, meets no unknown store and asks for the purchase history.
void PayController::checkPurchaseInfoList() {
    logInfo("---------------purchase history redo---------------");
    bool hasMetUnknownStore = false;
    for (auto& order : OrderCache::orders()) {
        if (isPassedOver(order)) continue;
        logInfo("order {} of {}", order.orderId, order.store);
        if (verifyCached(order)) return;  // its answer gives the next its turn
        state().purchaseRecords[order.orderId] = order.orderId;
        hasMetUnknownStore |= !verificationAt(order.store);
    }
    // A round that has just met an unknown store doesn't ask for the history. The next one skips
    // that order and can.
    if (!hasMetUnknownStore) checkHistoryPurchase();
}

void PayController::checkLostOrders() {
    // Sends the orders all at once, not in turn. A reply that names its order is taken only by
    // that order's command, so the answers don't get mixed up. An order that can't be sent isn't
    // marked here.
    for (auto& order : OrderCache::orders())
        if (!isPassedOver(order)) verifyCached(order);
}

bool PayController::isUnconfirmed(String pack) const {
    // The whole text of `pack` is compared, so asking for "17" doesn't find a gift of pack "17",
    // whose text holds the receiver as well.
    return std::ranges::any_of(OrderCache::orders(),
                               [&](auto& order) { return order.pack == pack && orderChecks().isNew(order.orderId); });
}

bool PayController::hasOrder(String pack) const {
    return std::ranges::any_of(OrderCache::orders(), [&](auto& order) {
        return order.pack == pack && verificationAt(order.store) && order.paysAgain != player().uid;
    });
}

void PayController::checkHistoryPurchase() {
    if (std::exchange(state().isCheckingPurchase, true)) return;
    if (!callJava(Billing::channelStore, "queryHistoryPurchase")) logInfo("JNI: jni method queryHistoryPurchase not found!");
}

void PayController::checkPurchaseAgain() {
    if (!callJava(Billing::googlePlay, "checkPurchaseAgain", player().uid))
        logInfo("JNI: pay google method checkPurchaseAgain not found!");
}

void PayController::addToPurchaseIdList(String orderId) {
    if (orderId.empty()) return;
    // Finished first: otherwise the search that follows could find the same order and send it
    // again.
    OrderCache::finish(orderId);
    checkPurchaseInfoList();
}

void PayController::takeLateAnswer(Dictionary* reply) {
    auto orderId = reply->dictionary("params")->text("orderId");
    for (auto& order : OrderCache::orders()) {
        if (order.orderId != orderId) continue;
        // A fresh command handles the reply in place of the one that asked, so a late answer has
        // the same effects as a timely one. The safe object holds a reference of its own: the
        // release gives up the one from `new`, and the command still lives while it handles the
        // reply.
        CCSafeObject<CommandBase> check = checkOf(order);
        if (!check) return;
        check->release();  // it is never sent
        check->handleRecieve(reply);
    }
}

void PayController::passOver(String orderId) {
    // The order itself isn't removed. The mark keeps it from being sent again as long as
    // `purchaseRecords` holds it, and the next order gets its turn.
    state().purchaseRecords[orderId] = orderId;
    checkPurchaseInfoList();
}
