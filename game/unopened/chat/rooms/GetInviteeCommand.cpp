/*
 * Turns the server's list of invitees into two parallel lists, ids and update times, and hands
 * both to the chat service as texts joined by "_".
 */
#include "game/unopened/chat/rooms/GetInviteeCommand.h"

#include "game/base/Lists.h"
#include "game/base/text/Joined.h"
#include "game/chat/service/ChatServiceVantor.h"

using namespace engine;

void GetInviteeCommand::handleSuccess(Dictionary* params) {
    std::vector<std::string> uids, times;
    for (auto* player : recordsOf(params->array("invitee"))) {
        if (player->text("uid").empty()) continue;
        auto time = player->text("lastUpdateTime");
        uids.push_back(player->text("uid"));
        // A missing time becomes "0", so that the nth time still belongs to the nth id.
        times.push_back(time.empty() ? "0" : time);
    }
    if (!uids.empty()) ChatServiceVantor::notifyUserUids(joined(uids, "_"), joined(times, "_"));
}
