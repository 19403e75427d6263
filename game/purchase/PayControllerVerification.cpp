// What becomes of a store's receipt.

#include "engine/base/Log.h"
#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/JavaCall.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/purchase/Billing.h"
#include "game/purchase/OrderCache.h"
#include "game/purchase/PayController.h"
#include "game/purchase/PaymentCommands.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;
using namespace CCCommonUtils;

namespace {

constexpr auto beforeReceiver = "_";

std::string orRemembered(const std::string& packId) {
    return packId.empty() ? deviceStore().text(Billing::rememberedPack) : packId;
}

bool isKnown(std::string_view store) {
    constexpr std::string_view stores[] = {CachingStore::AppStore, CachingStore::Tstore, CachingStore::Nstore,
                                           CachingStore::Amazon};
    return std::ranges::count(stores, store) > 0;
}

bool isGift(const std::string& pack) { return pack.find(beforeReceiver) != pack.npos; }

struct Delivery {
    std::string packId, receiver;
};

/// Nothing for a gift that lacks its pack or its receiver.
std::optional<Delivery> deliveryOf(const std::string& pack) {
    if (!isGift(pack)) return Delivery{pack, ""};
    auto parts = split(pack, beforeReceiver);
    if (parts[0].empty() || parts[1].empty()) return std::nullopt;
    return Delivery{parts[0], parts[1]};
}

CommandBase* androidCommand(const char* store, const std::string& orderId, const std::string& packId,
                            const std::map<std::string_view, std::string>& proof) {
    auto* command = new PaymentAndroidCommand(orderId, packId);
    for (auto& [key, value] : proof) command->putParam(key, value);
    command->putParam("pf", store);
    return command;
}

std::string errorOf(const NetResult* result) {
    auto* error = dynamic_cast<TextValue*>(result->getData());
    return error ? error->string() : "Unknow Error!";
}

}  // namespace

void PayController::callPaymentCheck(String orderId, String purchaseTime, String productId, String purchaseData,
                                     String signature) {
    logInfo("callPaymentCheck productId: {}", productId);
    auto packId = orRemembered(productId.substr(productId.rfind('.') + 1));
    setGoldExchangeSaleBoughtFlag(packId, true);
    verify(new PaymentCommand(orderId, productId, purchaseTime, packId, purchaseData, signature),
           &PayController::onCallPaymentCheckCallback);
}

void PayController::callPaymentIOSSendGoods(String orderId, String signedData, String productId, String packId) {
    CachedOrder order{CachingStore::AppStore, orderId, signedData, productId, orRemembered(packId)};
    if (!isGift(order.pack) && !m_donateUID.empty()) order.pack += beforeReceiver + m_donateUID;
    OrderCache::add(order);
    if (!isGift(order.pack)) {
        setGoldExchangeSaleBoughtFlag(order.pack, true);
        theGame().showWaitInterface();
    }
    verifyCached(order);
}

void PayController::callPaymentTstoreSendGoods(String txid, String receipt, String packId) {
    auto& store = deviceStore();
    store.set("tstore_txid_cache", txid);
    store.set("tstore_receipt_cache", receipt);
    store.set(Billing::rememberedPack, packId);
    CachedOrder order{CachingStore::Tstore, txid, receipt, "", packId};
    OrderCache::add(order);
    setGoldExchangeSaleBoughtFlag(packId, true);
    if (transport().isConnected()) verifyCached(order);
}

void PayController::callPaymentNstoreSendGoods(String paymentSeq, String nonce, String packId) {
    CachedOrder order{CachingStore::Nstore, paymentSeq, nonce, "", packId};
    OrderCache::add(order);
    setGoldExchangeSaleBoughtFlag(packId, true);
    verifyCached(order);
}

void PayController::callPaymentAmazonSendGoods(String productType, String purchaseTime, String sku, String amazonUserId,
                                               String orderId, String packId) {
    CachedOrder order{CachingStore::Amazon, orderId, amazonUserId, sku, orRemembered(packId), productType, purchaseTime};
    OrderCache::add(order);
    if (!isGift(order.pack)) setGoldExchangeSaleBoughtFlag(order.pack, true);
    verifyCached(order);
}

void PayController::callPaymentCafebazaarSendGoods(String orderId, String purchaseToken, String sku, String packId) {
    setGoldExchangeSaleBoughtFlag(packId, true);
    verify(androidCommand("cafebazaar", orderId, packId, {{"purchaseToken", purchaseToken}, {"sku", sku}}));
}

void PayController::callPaymentTencentSendGoods(String orderId, String openId, String packId) {
    setGoldExchangeSaleBoughtFlag(packId, true);
    verify(androidCommand("tencent", orderId, packId, {{"openid", openId}}));
}

void PayController::verify(CommandBase* command, void (PayController::*onReply)(NetResult*)) {
    sendAndHear(command, this, onReply);
}

bool PayController::verifyCached(const CachedOrder& order) {
    auto& [store, orderId, proof, product, pack, productType, purchaseTime, buyer] = order;
    auto delivery = deliveryOf(pack);
    if (store == CachingStore::Tstore) {
        verify(new PaymentTstoreCommand(orderId, proof, pack));
    } else if (store == CachingStore::Nstore) {
        verify(androidCommand(CachingStore::Nstore, orderId, pack, {{"nonce", proof}, {"paymentSeq", orderId}}));
    } else if (!isKnown(store)) {
        return false;
    } else if (!delivery) {
        logWarning("order {} is a gift for nobody, or of nothing", orderId);
        return false;
    } else if (store == CachingStore::Amazon) {
        verify(
            new PaymentAmazonCommand(productType, purchaseTime, product, proof, orderId, delivery->packId, delivery->receiver));
    } else {
        verify(new PaymentIOSCommand(orderId, proof, product, delivery->packId, delivery->receiver),
               &PayController::onCallPaymentServerCallback);
    }
    return true;
}

void PayController::onCallPaymentCheckCallback(NetResult* result) {
    m_payState = Idle;
    theGame().removeWaitInterface();
    if (!result->isSuccess()) return logInfo("onCallPaymentCheckCallback error:{}", errorOf(result));
    auto* outcome = castDict(result->getData());
    logInfo("onConsumeCallback:{}", outcome->text("orderId"));
    callJava(Billing::googlePlay, "onConsumeCallback", outcome->text("orderId"), player().uid, outcome->integer("status"));
}

void PayController::onCallPaymentServerCallback(NetResult*) {
    deviceStore().set(Billing::rememberedPack, "");
    m_donateUID.clear();
    m_payState = Idle;
    theGame().removeWaitInterface();
}

void PayController::onCallPaymentAndroidCallback(NetResult* result) {
    m_payState = Idle;
    if (!result->isSuccess()) {
        YesNoDialog::showYesDialog(textFor(errorOf(result)));
        return;
    }
    auto* outcome = castDict(result->getData());
    callJava(Billing::channelStore, "onConsumeCallback", outcome->text("orderId"), outcome->integer("status"));
}

void PayController::checkPurchaseInfoList() {
    logInfo("---------------purchase history redo---------------");
    bool hasMetUnknownStore = false;
    for (auto& order : OrderCache::orders()) {
        bool isFirstTime = state().purchaseRecords.emplace(order.orderId, order.orderId).second;
        if (!isFirstTime) continue;
        logInfo("order {} of {}", order.orderId, order.store);
        if (verifyCached(order)) return;
        hasMetUnknownStore |= !isKnown(order.store);
    }
    if (!hasMetUnknownStore) checkHistoryPurchase();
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
    OrderCache::finish(orderId);
    checkPurchaseInfoList();
}

void PayController::passOver(String orderId) {
    state().purchaseRecords[orderId] = orderId;
    checkPurchaseInfoList();
}
