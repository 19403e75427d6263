/*
 * Feeds the answers of the treasure mine commands to the mine's own state; digging also reads the
 * player's gold from its answer.
 */
#include "game/events/commands/MineCommands.h"

#include "game/events/SocialController.h"
#include "game/models/State.h"

using namespace engine;

void FBGetGlodMineCommand::handleSuccess(Dictionary* params) { treasureMine().parse(params); }
void FBSendWorkerCommand::handleSuccess(Dictionary* params) { treasureMine().parse(params); }

void FBMineDigCommand::handleSuccess(Dictionary* params) {
    treasureMine().parseCollect(params);
    player().readGold(params, "gold");
}
