/*
 * Asks the server to verify cached orders and turns its replies into outcomes. The constructors
 * fill the request from the order, under the names that the server expects for that store. The
 * base class then takes only a reply that fits its order and lets `applyVerdict` judge it. It
 * either reports the status and the order's id to the sender, or has `PayController` pass over the
 * order and go on to the next. `PayRecordCommand` stands apart and verifies nothing.
 */
#include "game/purchase/PaymentCommands.h"

#include "game/purchase/OrderCache.h"
#include "game/purchase/OrderChecks.h"
#include "game/purchase/PayController.h"
#include "game/purchase/PurchaseVerdict.h"

using namespace engine;

VerificationCommand::VerificationCommand(std::string_view name, const std::string& orderId, std::string packId,
                                         std::string_view orderKey)
    : RepeatedCommand(name, CheckType::SameValues, Dictionary::create()), m_orderId(orderId), m_packId(std::move(packId)) {
    getCheckDict()->set(orderKey, orderId);
    putParam(orderKey, orderId);
}

bool VerificationCommand::isAnswer(const Dictionary* params) const {
    auto order = params->text("orderId");
    // A refusal may name no order. It is then taken as an answer, whichever order this command
    // asks about. Any other reply must repeat the id.
    return order == m_orderId || (order.empty() && isRefusal(params));
}

bool VerificationCommand::handleRecieve(Dictionary* reply) {
    if (reply->text("cmd") != getCommand() || !isAnswer(reply->dictionary("params"))) return false;
    // Set first, so that a failure met while the reply is being handled doesn't make
    // `handleFailure` report a missed answer.
    m_isAnswered = true;
    orderChecks().hearAnswer(m_orderId);
    payments().setGoldExchangeSaleBoughtFlag(m_packId, false);
    return RepeatedCommand::handleRecieve(reply);
}

void VerificationCommand::putPack(const std::string& toUid) {
    putParam("itemId", m_packId);
    if (!toUid.empty()) putParam("toUID", toUid);
}

bool VerificationCommand::applyVerdict(const Dictionary* params) { return CCCommonUtils::payParseData(params); }

void VerificationCommand::handleSuccess(Dictionary* params) {
    if (!applyVerdict(params)) {
        // A reply whose verdict can't be applied is no success, although the server did answer:
        // the order is passed over, and the sender hears a failure.
        payments().passOver(m_orderId);
        return callFail(NetResult::create(NetResult::CommandFailed));
    }
    auto* outcome = Dictionary::create();
    outcome->set("status", params->integer("status"));
    outcome->set("orderId", m_orderId);
    callSuccess(NetResult::createWithSuccess(outcome));
}

void VerificationCommand::handleRefusal(Dictionary*) { payments().passOver(m_orderId); }

void VerificationCommand::handleFailure() {
    if (!m_isAnswered) orderChecks().missAnswer(m_orderId);
}

PaymentCommand::PaymentCommand(const CachedOrder& order, const std::string& itemId)
    : VerificationCommand("pay", order.orderId, order.pack) {
    putParam("itemId", itemId);
    putParam("productId", order.product);
    putParam("purchaseTime", order.purchaseTime);
    putParam("packageName", order.productType);
    putParam("purchaseToken", order.proof);
}

bool PaymentCommand::applyVerdict(const Dictionary* params) {
    // Status 0 settles the order at once: it is finished in the cache, and the next one gets its
    // turn. Other numbers go the common way.
    if (params->integer("status") != 0) return VerificationCommand::applyVerdict(params);
    payments().addToPurchaseIdList(params->text("orderId"));
    return true;
}

PaymentAndroidCommand::PaymentAndroidCommand(const CachedOrder& order)
    : VerificationCommand("pay.android", order.orderId, order.pack) {
    putPack();
    putParam("pf", order.store);
}

PaymentIOSCommand::PaymentIOSCommand(const CachedOrder& order, const std::string& packId, const std::string& toUid)
    : VerificationCommand("pay.ios", order.orderId, packId) {
    // `packId` comes without the receiver, who is sent apart as "toUID". The base class therefore
    // lifts the sale flag from the pack itself.
    putPack(toUid);
    putParam("sSignedData", order.proof);
    putParam("productId", order.product);
}

PaymentTstoreCommand::PaymentTstoreCommand(const CachedOrder& order)
    : VerificationCommand("pay.tstore", order.orderId, order.pack, "txid") {
    putParam("signdata", order.proof);
}

PaymentAmazonCommand::PaymentAmazonCommand(const CachedOrder& order, const std::string& packId, const std::string& toUid)
    : VerificationCommand("pay.amazon", order.orderId, packId) {
    putPack(toUid);
    putParam("productType", order.productType);
    putParam("purchaseTime", order.purchaseTime);
    putParam("sku", order.product);
    putParam("amazonUserId", order.proof);
}

PayRecordCommand::PayRecordCommand(const std::string& exchangeId, const std::string& channel) : CommandBase("pay.action") {
    isSendRecord = true;
    putParam("exchangeId", exchangeId);
    putParam("pf", channel);
}
