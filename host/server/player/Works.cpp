/*
 * Runs the life of timed work in the player's queues, whatever the work is. `defineWork` registers
 * for each queue type what finishing and cancelling do, and the other functions look that up by
 * the queue's "type". Work ends when the game asks, when it is cancelled, or through
 * `finishDueWork`, which takes only kinds that may end without the player. `Absence` widens that
 * choice while he is being logged in again.
 */
#include "host/server/player/Works.h"

#include "host/server/player/User.h"
#include "host/server/player/Vip.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

struct WorkKinds : std::map<int, WorkKind> {};

struct Absence {
    Ref<Array> finished;  // null but while the server catches up with a player who comes back
};

// A type that was never defined gets a default `WorkKind`: no steps, and no end without the
// player.
const WorkKind& kindOf(PracticeServer& server, const Dictionary& queue) {
    return server.part<WorkKinds>()[queue.integer("type")];
}

bool endsWithoutPlayer(PracticeServer& server, const Dictionary& queue) {
    auto& kind = kindOf(server, queue);
    return kind.endsByItself || (kind.endsWhileAway && server.part<Absence>().finished);
}

void endWork(PracticeServer& server, Dictionary& queue, const WorkKind::Step& step, Reply& reply) {
    // The reference keeps the work alive after its removal from the queue. The queue is made idle
    // before the step runs, so the step finds it free.
    Ref<Dictionary> work = queue.dictionary("itemObj");
    queue.remove("itemObj");
    queue.set("startTime", 0);
    queue.set("updateTime", 0);
    if (step) step(server, *work, reply);
}

}  // namespace

void defineWork(PracticeServer& server, std::initializer_list<int> queueTypes, const WorkKind& kind) {
    for (int type : queueTypes) server.part<WorkKinds>()[type] = kind;
}

void finishWork(PracticeServer& server, Dictionary& queue, Reply& reply) {
    endWork(server, queue, kindOf(server, queue).finish, reply);
}

void cancelWork(PracticeServer& server, Dictionary& queue, Reply& reply) {
    endWork(server, queue, kindOf(server, queue).cancel, reply);
}

void finishOnRequest(PracticeServer& server, const std::string& queueUuid, int itemId, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(queueUuid);
    // "itemObj" is read only once the queue is known to be busy. The comparison of items keeps a
    // late request from finishing other work that has begun in the same queue since.
    if (!queue || !city.isBusy(*queue) || queue->dictionary("itemObj")->integer("itemId") != itemId)
        return reply.refuse(Refusal::QueueIdle);
    if (city.secondsLeft(*queue) > 0) return reply.refuse(Refusal::NotYet);
    finishWork(server, *queue, reply);
}

int64_t nextEndOfWork(PracticeServer& server) {
    using ServerTime::second;
    ServerCity city(server);
    int64_t next = ServerTime::never;
    // An end at 61.9 seconds counts as 61. Without any such work the result stays
    // `ServerTime::never`.
    for (auto& queue : recordsIn(queuesOf(server)))
        if (city.isBusy(*queue) && endsWithoutPlayer(server, *queue))
            next = std::min(next, queue->integer64("updateTime") / second * second);  // as `secondsLeft` counts
    return next;
}

void finishDueWork(PracticeServer& server) {
    ServerCity city(server);
    for (auto& queue : recordsIn(queuesOf(server))) {
        if (!city.isBusy(*queue) || city.secondsLeft(*queue) > 0 || !endsWithoutPlayer(server, *queue)) continue;
        // No request waits for this reply, so what the step wants to push is passed on by hand
        // below. Of its parameters only "itemId" is used.
        Reply unread(Dictionary::create());
        finishWork(server, *queue, unread);
        for (auto& [name, news] : unread.pushes) server.push(name, news);
        // The list exists only during a log-in after an absence. Kinds that end by themselves are
        // left out of it.
        if (auto& finished = server.part<Absence>().finished; finished && !kindOf(server, *queue).endsByItself)
            finished->add(recordOf({{"qUuid", queue->text("uuid")}, {"itemId", unread.params->text("itemId")}}));
    }
}

Dictionary* logInDataAfterAbsence(PracticeServer& server) {
    auto& finished = server.part<Absence>().finished;
    // The list must exist before the log-in data is asked for, since its presence is what lets
    // `endsWhileAway` work finish. The exchange sets it back to null, so that later such work
    // waits for the player again.
    finished = Array::create();
    auto* data = server.logInData();
    data->set("finishedQueue", std::exchange(finished, nullptr).get());
    return data;
}

int64_t goldForRest(PracticeServer& server, const Dictionary& queue) {
    ServerCity city(server);
    // Overdue work counts as 0 seconds, not as a negative time.
    int64_t seconds = std::max<int64_t>(city.secondsLeft(queue), 0);
    auto& ownPrice = kindOf(server, queue).goldForRest;
    return ownPrice ? ownPrice(server, seconds) : city.goldForTime(seconds);
}

int64_t goldBeyondFreeTime(PracticeServer& server, int64_t seconds) {
    // "freeSpdT" is in seconds and "speedup" in minutes. With 300 and 2, 420 seconds are free, and
    // of 1000 seconds 580 are priced. The VIP share ends with the VIP state.
    int64_t freeSeconds = server.settings().integer64("freeSpdT") + vipPrivilegesOf(server).integer64("speedup") * 60;
    return ServerCity(server).goldForTime(seconds - freeSeconds);
}
