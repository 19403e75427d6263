/*
 * Sorts the replies to the request for log-in data: the first one taken fills the game, a later
 * one only refreshes it, if the transport agrees.
 */
#include "game/login/InitCommand.h"

#include "game/initdata/InitData.h"
#include "game/models/State.h"
#include "game/net/NetController.h"

using namespace engine;

bool InitCommand::handleRecieve(Dictionary* reply) {
    auto* params = reply->dictionary("params");
    bool hasData = isAnsweredBy(reply->text("cmd")) && !params->empty() && params->text("errorCode").empty();
    // Before the first data are in, no reply counts as late.
    bool isLate = hasData && state().isInitFinish && !transport().checkTime(params);
    return hasData && !isLate && CommandBase::handleRecieve(reply);
}

void InitCommand::handleSuccess(Dictionary* params) {
    if (!state().isInitFinish) CCCommonUtils::parseData(params);
    else if (transport().takeFreshState(params)) CCCommonUtils::refreshData(params);
}
