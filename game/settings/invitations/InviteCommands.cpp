#include "game/settings/invitations/InviteCommands.h"

#include "engine/base/Events.h"

using namespace engine;

void InviteRewardCommand::handleSuccess(Dictionary* params) {
    callSuccess(NetResult::createWithSuccess(params));  // its sender puts the reward into the bag
    Events::shared().dispatch("msg_refreash_tool_data");
}
