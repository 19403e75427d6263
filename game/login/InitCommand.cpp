#include "game/login/InitCommand.h"

#include "game/initdata/InitData.h"

using namespace engine;

bool InitCommand::handleRecieve(Dictionary* reply) {
    return reply->dictionary("params")->text("errorCode").empty() && CommandBase::handleRecieve(reply);
}

void InitCommand::handleSuccess(Dictionary* params) { CCCommonUtils::parseData(params); }
