#include "game/events/commands/MineCommands.h"

#include "game/events/SocialController.h"
#include "game/models/State.h"

using namespace engine;

void FBGetGlodMineCommand::handleSuccess(Dictionary* params) { SocialController::getInstance()->parse(params); }
void FBSendWorkerCommand::handleSuccess(Dictionary* params) { SocialController::getInstance()->parse(params); }

void FBMineDigCommand::handleSuccess(Dictionary* params) {
    SocialController::getInstance()->parseCollect(params);
    player().readGold(params, "gold");
}
