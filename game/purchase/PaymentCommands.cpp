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
    return order == m_orderId || (order.empty() && isRefusal(params));
}

bool VerificationCommand::handleRecieve(Dictionary* reply) {
    if (reply->text("cmd") != getCommand() || !isAnswer(reply->dictionary("params"))) return false;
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
    if (params->integer("status") != 0) return VerificationCommand::applyVerdict(params);
    payments().addToPurchaseIdList(params->text("orderId"));
    return true;
}

PaymentAndroidCommand::PaymentAndroidCommand(const std::string& orderId, const std::string& itemId)
    : VerificationCommand("pay.android", orderId, itemId) {
    putPack();
}

PaymentIOSCommand::PaymentIOSCommand(const std::string& orderId, const std::string& signedData, const std::string& productId,
                                     const std::string& itemId, const std::string& toUid)
    : VerificationCommand("pay.ios", orderId, itemId) {
    putPack(toUid);
    putParam("sSignedData", signedData);
    putParam("productId", productId);
}

PaymentTstoreCommand::PaymentTstoreCommand(const std::string& txid, const std::string& receipt, const std::string& itemId)
    : VerificationCommand("pay.tstore", txid, itemId, "txid") {
    putParam("signdata", receipt);
}

PaymentAmazonCommand::PaymentAmazonCommand(const std::string& productType, const std::string& purchaseTime,
                                           const std::string& sku, const std::string& amazonUserId, const std::string& orderId,
                                           const std::string& itemId, const std::string& toUid)
    : VerificationCommand("pay.amazon", orderId, itemId) {
    putPack(toUid);
    putParam("productType", productType);
    putParam("purchaseTime", purchaseTime);
    putParam("sku", sku);
    putParam("amazonUserId", amazonUserId);
}

PayRecordCommand::PayRecordCommand(const std::string& exchangeId, const std::string& channel) : CommandBase("pay.action") {
    isSendRecord = true;
    putParam("exchangeId", exchangeId);
    putParam("pf", channel);
}
