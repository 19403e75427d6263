#include "game/login/InitCommand.h"

#include "game/initdata/InitData.h"
#include "game/models/State.h"
#include "game/net/NetController.h"

using namespace engine;

bool InitCommand::handleRecieve(Dictionary* reply) {
    auto* params = reply->dictionary("params");
    return !params->empty() && params->text("errorCode").empty() && CommandBase::handleRecieve(reply);
}

void InitCommand::handleSuccess(Dictionary* params) {
    if (!state().isInitFinish) CCCommonUtils::parseData(params);
    else if (transport().takeFreshState(params)) CCCommonUtils::refreshData(params);
}
