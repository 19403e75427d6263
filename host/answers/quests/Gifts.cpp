/*
 * Grants a gift waiting in the player's "pushActivity" and answers with the resulting totals.
 */
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

void acceptReward(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& waiting = listAt(*server.player(), "pushActivity");
    auto* gift = findRecord(waiting, "actId", request.text("actId"));
    if (!gift) return reply.refuse(Refusal::NotFound);
    reply.params = totalsOf(*grant(server, *rewardsOf(gift->text("reward"))));
    // Removed after the grant, which still reads the record, and so that the same entry can't be
    // granted again.
    waiting.remove(gift);
}

const Answers answers([](PracticeServer& server) { server.on("activity.accept.reward", acceptReward); });

}  // namespace
