/*
 * Carries a command from its sending to the one report of its end. `sendAndRelease` adds what the
 * tutorial needs and passes the command to the transport through `send`; a reply comes back by
 * `handleRecieve`, and `handleReply` sorts it into success or refusal. Both paths, and failures
 * without a reply, end in `callSuccess` or `callFail`, where `m_hasEnded` lets only the first
 * through to the callbacks.
 */
#include "game/net/CommandBase.h"

#include "game/base/LocalController.h"
#include "game/base/text/RefusalText.h"
#include "game/base/Unasked.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/PatientCommand.h"
#include "game/net/Query.h"
#include "game/net/RepeatedCommand.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/GuideStep.h"
#include "game/texts/Network.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

// Null `params` are allowed: the result is then a `ServerError` without a text.
NetResult* NetResult::createWithFail(Dictionary* params) {
    auto* result = create(ServerError, params ? TextValue::create(params->text("errorCode")) : nullptr);
    result->setParams(params);
    return result;
}

CommandBase::CommandBase(std::string_view name, CheckType type, Dictionary* checkDict)
    : m_name(name), m_checkType(type), m_checkDict(checkDict) {
    putParam("cmdBaseTime", std::to_string(gameTime()));
    logDebug("CommandBase:{}", m_name);
}

CommandBase::~CommandBase() { logDebug("~CommandBase:{}", m_name); }

void CommandBase::setAdvance(AdvancePayment* payment) {
    m_advance = payment;
    if (payment) payment->setOrder(this);
}

void CommandBase::refundAdvance() {
    // The field is emptied before the refund, so a payment comes back once, although a refusal
    // passes here twice: from `handleReply` and again from `callFail`.
    if (auto advance = std::exchange(m_advance, nullptr)) advance->refund();
}

void CommandBase::undoAdvance() {
    if (auto advance = std::exchange(m_advance, nullptr)) advance->undo();
}

void CommandBase::waitOver(Node* node) { m_wheel = Waiting::showWheel(node); }

bool CommandBase::changesGame() const {
    auto* words = dynamic_cast<const PatientCommand*>(this);
    auto* repeated = dynamic_cast<const RepeatedCommand*>(this);
    auto* query = dynamic_cast<const Query*>(this);
    return !words && !repeated && !query;
}

/// An order costs the player something, or shows him a wheel.
bool CommandBase::isOrder() const {
    // With no advance, a "price" of 50 and "gold" of 0 are enough for a price. Without any of the
    // three, only a wheel makes a command that changes the game an order.
    bool hasPrice = m_advance || m_data->integer64("gold") > 0 || m_data->integer64("price") > 0;
    return changesGame() && (m_wheel || hasPrice);
}

void CommandBase::send() {
    // A wheel that `waitOver` has set is kept.
    if (!m_wheel) m_wheel = Waiting::currentWheel();
    transport().send(this);
}

void CommandBase::sendAndRelease() {
    // Not in `send`, by which a command that had to wait goes out again, maybe in a later step of the tutorial.
    auto* guide = GuideController::share();
    if (guide->isInTutorial() && GuideStep::current().reports == m_name) putParam("guideStep", guide->getCurGuideStep());
    guide->hasSent(this);
    // With the notice gone, `callFail` also keeps quiet when no answer comes.
    if (Unasked::isNow() && dynamic_cast<const Query*>(this)) setRefusalNotice(RefusalNotice::None);
    send();
    release();
}

bool CommandBase::handleRecieve(Dictionary* reply) {
    if (!isAnsweredBy(reply->text("cmd"))) return false;
    handleReply(reply->dictionary("params"));
    return true;
}

void CommandBase::handleReply(Dictionary* params) {
    m_reply = params;
    // The wheel goes before the outcome is handled. After a refusal `callFail` therefore finds
    // none, and doesn't add the notice of a missing answer to the one from `showRefusal`.
    endWaiting();
    auto errorCode = refusalIn(params);
    if (errorCode.empty()) {
        if (m_advance) m_advance->settle();
        handleSuccess(params);
        callSuccess(NetResult::createWithSuccess(params));
    } else {
        logInfo("{} refused: '{}'", m_name, errorCode);
        refundAdvance();
        handleRefusal(params);
        showRefusal(errorCode);
        callFail(NetResult::create(NetResult::ServerError, TextValue::create(errorCode)));
    }
}

void CommandBase::showRefusal(const std::string& errorCode) const {
    if (m_refusalNotice != RefusalNotice::None)
        CCCommonUtils::flyText(refusalText(errorCode), m_refusalNotice == RefusalNotice::Banner);
}

void CommandBase::setCallback(Callback* callback) {
    setSuccessCallback(callback);
    setFailCallback(callback);
}

void CommandBase::callSuccess(NetResult* result) {
    // `handleSuccess` may call this, or `callFail`, with a result of its own; the call that
    // follows in `handleReply` then does nothing.
    if (!std::exchange(m_hasEnded, true)) tell(m_success, result);
}

void CommandBase::callFail(NetResult* result) {
    if (std::exchange(m_hasEnded, true)) return;
    if (result->isSuccess()) result->setErrorCode(NetResult::ServerError);
    // Whoever waits for an answer, and would have read why he is refused, reads that none has come. `OpenOrders` tells of orders.
    bool isMissed = m_wheel && m_refusalNotice != RefusalNotice::None && !isOrder();
    if (isMissed && result->getErrorCode() == NetResult::ConnectionLost) CCCommonUtils::flyText(textFor(Text::noAnswer));
    // Must stay below `isOrder`, which looks at the advance that is given up here.
    refundAdvance();
    handleFailure();
    tell(m_fail, result);
}

// Takes the callback by value, which keeps it alive while both fields are cleared. Once a reply
// has come, its parameters replace those of the result, while the error code stays.
void CommandBase::tell(CCSafeObject<Callback> callback, NetResult* result) {
    endWaiting();
    m_success = m_fail = nullptr;
    if (m_reply) result->setParams(m_reply);
    if (callback) callback->runWith(result);
}

// Leaves `m_hasEnded` alone, so handlers, refund and notices still run when the command ends.
void CommandBase::cancel() {
    m_success = nullptr;
    m_fail = nullptr;
}
