#include "game/settings/invitations/InviteCommands.h"

#include "engine/input/EventDispatcher.h"

using namespace engine;

void InviteRewardCommand::handleSuccess(Dictionary* params) {
    callSuccess(NetResult::createWithSuccess(params));  // its sender puts the reward into the bag
    EventDispatcher::shared().dispatchEvent("msg_refreash_tool_data");
}
