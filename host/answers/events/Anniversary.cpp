#include "host/server/player/Deeds.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/ServerTime.h"

using namespace engine;

namespace {

void noteFirstTime(PracticeServer& server, const Deed& deed) {
    auto* key = deed.kind == Deed::LoggedIn ? "regTime" : deed.kind == Deed::RallyJoined ? "teamAtkTime" : nullptr;
    if (key && !server.kept("milestones").has(key)) server.kept("milestones").set(key, ServerTime::now());
}

void tellMilestones(PracticeServer& server, const Dictionary&, Reply& reply) { reply.params = copyOf(server.kept("milestones")); }

const Answers answers([](PracticeServer& server) {
    server.on("1year.info", tellMilestones);
    onDeed(server, noteFirstTime);
});

}  // namespace
