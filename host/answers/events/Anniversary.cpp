/*
 * Remembers when certain things first happened to the player, as told by deeds and by noteAttackOn
 * and noteDefence, writes each time only once, and tells them all on request.
 */
#include "host/answers/events/Anniversary.h"

#include "host/server/player/Deeds.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/ServerTime.h"

using namespace engine;

namespace {

/// Notes when something has happened for the first time. False when it had happened before.
bool noteFirstTime(PracticeServer& server, const char* key) {
    auto& milestones = server.kept("milestones");
    if (milestones.has(key)) return false;
    milestones.set(key, ServerTime::now());
    return true;
}

// Is called for later logins and rallies too; noteFirstTime makes those change nothing.
void noteDeed(PracticeServer& server, const Deed& deed) {
    if (deed.kind == Deed::LoggedIn) noteFirstTime(server, "regTime");
    if (deed.kind == Deed::RallyJoined) noteFirstTime(server, "teamAtkTime");
}

void tellMilestones(PracticeServer& server, const Dictionary&, Reply& reply) { reply.params = copyOf(server.kept("milestones")); }

const Answers answers([](PracticeServer& server) {
    server.on("1year.info", tellMilestones);
    onDeed(server, noteDeed);
});

}  // namespace

void noteAttackOn(PracticeServer& server, const std::string& lordName) {
    // The name is set only along with the first time, so later attacks leave it alone and both
    // belong to one attack.
    if (noteFirstTime(server, "atkTime")) server.kept("milestones").set("atkName", lordName);
}

void noteDefence(PracticeServer& server) { noteFirstTime(server, "defTime"); }
