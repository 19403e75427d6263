#include "game/net/CommandBase.h"

#include "game/base/LocalController.h"
#include "game/models/GlobalData.h"
#include "game/net/NetController.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

NetResult* NetResult::createWithFail(const Dictionary* params) {
    return create(ServerError, params ? TextValue::create(params->text("errorCode")) : nullptr);
}

CommandBase::CommandBase(std::string_view name, CheckType type, Dictionary* checkDict)
    : m_name(name), m_checkType(type), m_checkDict(checkDict) {
    putParam("cmdBaseTime", std::to_string(GlobalData::shared()->getWorldTime()));
    logDebug("CommandBase:{}", m_name);
}

CommandBase::~CommandBase() { logDebug("~CommandBase:{}", m_name); }

void CommandBase::send() { NetController::shared()->send(this); }

void CommandBase::sendAndRelease() {
    send();
    release();
}

bool CommandBase::handleRecieve(Dictionary* reply) {
    if (reply->text("cmd") != m_name) return false;
    handleReply(reply->dictionary("params"));
    return true;
}

void CommandBase::handleReply(Dictionary* params) {
    auto errorCode = params->text("errorCode");
    if (errorCode.empty()) {
        handleSuccess(params);
        callSuccess(NetResult::createWithSuccess(params));
    } else {
        logInfo("{} refused: '{}'", m_name, errorCode);
        handleRefusal(params);
        showRefusal(errorCode);
        callFail(NetResult::createWithFail(params));
    }
}

void CommandBase::showRefusal(const std::string& errorCode) const {
    if (m_refusalNotice == RefusalNotice::None) return;
    auto text = textFor(errorCode);
    CCCommonUtils::flyText(text.empty() ? errorCode : text, m_refusalNotice == RefusalNotice::Banner);
}

void CommandBase::setCallback(Callback* callback) {
    setSuccessCallback(callback);
    setFailCallback(callback);
}

void CommandBase::callSuccess(NetResult* result) {
    Ref<Callback> callback = std::move(m_success);
    if (callback) callback->runWith(result);
}

void CommandBase::callFail(NetResult* result) {
    Ref<Callback> callback = std::move(m_fail);
    if (callback) callback->runWith(result);
}

void CommandBase::cancel() {
    m_success = nullptr;
    m_fail = nullptr;
}
