#include "game/unopened/settings/invitations/InviteCommands.h"

#include "game/items/ItemNews.h"

using namespace engine;

void InviteRewardCommand::handleSuccess(Dictionary* params) {
    callSuccess(NetResult::createWithSuccess(params));  // its sender puts the reward into the bag
    postItemUse();
}
