/*
 * Lets a player call his alliance to shorten running work, and plays the made-up allies who answer
 * him and make calls of their own. takeHelp is the common step for both sides: it notes the
 * helper, counts him and moves the end of the caller's queue. nextHelp tells the server when the
 * next ally is due; goOn then catches up on the time that has passed, drops ended calls and adds
 * new ones. The two functions at the end move a lord's calls when he changes alliance.
 */
#include "host/answers/alliance/Help.h"

#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/player/Deeds.h"
#include "host/server/ServerCity.h"

using namespace engine;
using ServerTime::now;

// A call stands in its alliance's "helps" until it has had all its help or "ends". The player's own also has its "queueId", and
// stands in `world("calls")` while he has no alliance.

namespace {

constexpr int64_t timeBetweenHelpers = 5 * ServerTime::second, timeBetweenCalls = 10 * ServerTime::minute;
constexpr int64_t timeOfCall = 2 * ServerTime::hour, leastTimeSaved = ServerTime::minute;
// With an embassy of level 6, a call takes ten helps.
constexpr int helpsWithoutEmbassy = 4;
constexpr int honourForHelp = 10;
// Limits only the calls of made-up allies; the player's own are added however many stand there.
constexpr size_t mostCalls = 8;
constexpr std::array<int, 5> helpedQueues = {QueueType::Building, QueueType::VillageBuilding, QueueType::Healing,
                                             QueueType::Research, QueueType::Forging};

bool isFull(const Dictionary& call) { return call.integer("nowcount") >= call.integer("maxcount"); }

bool needsPlayer(PracticeServer& server, const Dictionary& call) {
    return call.text("senderId") != server.uid() && !call.dictionary("helpers")->has(server.uid());
}

Dictionary* describeCall(PracticeServer& server, const Dictionary& call) {
    auto* description = copyOf(call, {"helpId", "senderId", "qType", "itemId", "level", "nowcount", "maxcount"});
    auto sender = lordOf(server, call.text("senderId")).value_or(Lord());
    update(*description, *copyOf(*describeLord(server, sender), {"name", "pic", "picVer", "allianceId"}));
    description->set("isValid", true);
    description->set("stats", sender.uid == server.uid() ? 0 : 1);
    return description;
}

void addCall(PracticeServer& server, Dictionary& alliance, Dictionary* call) {
    call->set("helpId", server.newId("help"));
    call->set("nowcount", 0);
    listAt(alliance, "helps").add(call);
    server.push("push.al.help.new", describeCall(server, *call));
}

void callForHelp(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(request.text("queueId"));
    if (!queue || !city.isBusy(*queue)) return reply.refuse(Refusal::QueueIdle);
    if (std::ranges::count(helpedQueues, queue->integer("type")) == 0) return reply.refuse(Refusal::BadRequest);
    if (queue->integer("isHelped") != 0) return reply.refuse(Refusal::AlreadyDone);
    // The mark is on the queue and not on the call, so it outlasts a call that was filled and
    // dropped.
    queue->set("isHelped", 1);
    auto* work = queue->dictionary("itemObj");
    // "began" and "ends" keep the times of this moment: later helps move the queue's "updateTime"
    // but not these. "lastHelped" starts at now, so the first ally comes five minutes later.
    addCall(server, alliance,
            recordOf({{"senderId", server.uid()},
                      {"queueId", queue->text("uuid")},
                      {"qType", queue->integer("type")},
                      {"itemId", work->text("itemId")},
                      {"level", work->integer("level")},
                      {"maxcount", helpsWithoutEmbassy + city.levelOf(BuildingType::Embassy)},
                      {"began", queue->integer64("startTime")},
                      {"ends", queue->integer64("updateTime")},
                      {"lastHelped", now()}}));
}

void listCalls(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply& reply) {
    auto& list = listAt(*reply.params, "helps");
    // The player's own calls are listed too, as he is never among their helpers.
    for (auto& call : recordsIn(*alliance.array("helps")))
        if (!call->dictionary("helpers")->has(server.uid())) list.add(describeCall(server, *call));
}

/// The work that a call is about, whichever lord of this device does it; null for a made-up one's, and once it has ended.
Dictionary* workOf(PracticeServer& server, const Dictionary& call) {
    auto* caller = playerRecordOf(server, call.text("senderId"));
    auto* queue = caller ? findRecord(*caller->array("queue"), "uuid", call.text("queueId")) : nullptr;
    // A queue can be used again for later work, so the same start time is what tells that this is
    // still the work called for.
    bool goesOn = queue && ServerCity(server).isBusy(*queue) && queue->integer64("startTime") == call.integer64("began");
    return goesOn ? queue : nullptr;
}

/// Takes a helper's help, which saves a hundredth of the work.
void takeHelp(PracticeServer& server, Dictionary& call, const std::string& helper) {
    // The help counts even if there is no work to shorten, as with a made-up ally's call, so that
    // such a call still fills up.
    recordAt(call, "helpers").set(helper, true);
    addTo(call, "nowcount", 1);
    auto* work = workOf(server, call);
    if (!work || work->integer64("updateTime") <= now()) return;  // it may also have ended while its lord is away
    // Reckoned from the times kept in the call, so each helper saves the same: 6 minutes of ten
    // hours, but a full minute of 50 minutes, where a hundredth would be 30 seconds.
    int64_t saved = std::max((call.integer64("ends") - call.integer64("began")) / 100, leastTimeSaved);
    work->set("updateTime", std::max(work->integer64("updateTime") - saved, now()));
}

/// Helps with all calls, or with the one of a "helpId".
void help(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    int helped = 0;
    // recordsIn gives a vector of its own with references to the calls, so a call can be removed
    // from the array inside the loop and stays usable.
    for (auto& call : recordsIn(*alliance.array("helps"))) {
        if (!needsPlayer(server, *call) || (request.has("helpId") && request.text("helpId") != call->text("helpId"))) continue;
        ++helped;
        takeHelp(server, *call, server.uid());
        if (isFull(*call)) alliance.array("helps")->remove(call);
    }
    // Three calls helped bring 30 points. Finding nothing is refused only for a named call;
    // helping with all when there are none is no error.
    if (helped > 0) {
        addTo(membership(server), "accPoint", helped * honourForHelp);
        tellDeed(server, {Deed::AllyHelped, 0, helped});
    } else if (request.has("helpId")) {
        reply.refuse(Refusal::NotFound);
    }
    pushAllianceUpdate(server);
}

std::vector<Lord> madeUpMembers(PracticeServer& server, const Dictionary& alliance) {
    auto members = membersOf(server, alliance.text("uid"));
    std::erase_if(members, [](auto& member) { return !member.isMadeUp; });
    return members;
}

/// When the next ally helps with a call of the player's.
int64_t nextHelp(PracticeServer& server) {
    int64_t next = ServerTime::never;
    if (auto* alliance = ownAlliance(server))
        for (auto& call : recordsIn(*alliance->array("helps")))
            if (call->text("senderId") == server.uid())
                next = std::min(next, endOfPeriod(*call, "lastHelped", timeBetweenHelpers));
    return next;
}

/// The made-up allies help the player one by one. Says whether the call goes on.
bool shortenWork(PracticeServer& server, const Dictionary& alliance, Dictionary& call) {
    auto* work = workOf(server, call);
    // Work that has finished or was replaced by other work ends the call, and goOn then drops it.
    if (!work) return false;
    // Makes up for time away: 17 minutes since the last help are three turns, taken by three
    // different allies.
    int64_t turns = takePeriods(call, "lastHelped", timeBetweenHelpers);
    if (turns == 0) return true;

    for (auto& helper : madeUpMembers(server, alliance)) {
        if (turns == 0 || isFull(call) || ServerCity(server).secondsLeft(*work) <= 0) break;
        if (call.dictionary("helpers")->has(helper.uid)) continue;
        --turns;
        takeHelp(server, call, helper.uid);
        auto* news = copyOf(call, {"helpId", "senderId", "queueId", "itemId", "level"});
        update(*news, *recordOf({{"helpName", helper.name},
                                 {"type", call.integer("qType")},
                                 {"nowCount", call.integer("nowcount")},
                                 {"maxCount", call.integer("maxcount")},
                                 {"updateTime", work->integer64("updateTime")}}));
        server.push("push.al.help.update", news);
    }
    // Puts the next help past the end of the call, so that nextHelp does not name it before then.
    if (turns > 0) call.set("lastHelped", call.integer64("ends"));  // nobody is left who could help
    return !isFull(call);
}

/// Has the game drop a call that has ended. The game does so only when a call has had all its help: it is told that.
void withdraw(PracticeServer& server, const Dictionary& call) {
    // Another's call that the player has helped with is no longer in what listCalls answers, so
    // there is nothing to drop.
    bool isListed = call.text("senderId") == server.uid() || needsPlayer(server, call);
    if (!isListed) return;
    auto* news = copyOf(call, {"helpId", "senderId"});
    for (auto* count : {"nowCount", "maxCount"}) news->set(count, call.integer("maxcount"));
    server.push("push.al.help.update", news);
}

/// Calls come while the player is away, too: this one was made `age` ago.
void letAllyCall(PracticeServer& server, Dictionary& alliance, int64_t age) {
    auto members = madeUpMembers(server, alliance);
    if (members.empty() || alliance.array("helps")->size() >= mostCalls) return;
    // The period in which the call falls picks the ally, so consecutive periods go through the
    // members in turn: with three allies, period 100 takes index 1 and period 101 index 2.
    auto& ally = members[size_t((now() - age) / timeBetweenCalls) % members.size()];
    addCall(server, alliance,
            recordOf({{"senderId", ally.uid},
                      {"qType", int(QueueType::Building)},
                      {"itemId", std::to_string(BuildingType::Main)},
                      {"level", ally.castleLevel + 1},
                      {"maxcount", helpsWithoutEmbassy + ally.castleLevel},
                      {"ends", now() - age + timeOfCall}}));
}

void goOn(PracticeServer& server) {
    auto* alliance = ownAlliance(server);
    if (!alliance) return;
    auto& calls = listAt(*alliance, "helps");
    // Ended calls go first, which makes room for new ones below mostCalls. The conditions keep
    // shortenWork to the player's own calls that have not run out.
    for (auto& call : recordsIn(calls)) {
        bool isOwn = call->text("senderId") == server.uid();
        if (call->integer64("ends") > now() && (!isOwn || shortenWork(server, *alliance, *call))) continue;
        calls.remove(call);
        withdraw(server, *call);
    }
    // With three periods due, calls come with ages of 20, 10 and 0 minutes, oldest first. The cap
    // of eight makes the oldest 70 minutes old, so with a life of two hours none has ended
    // already.
    int64_t due = std::min<int64_t>(takePeriods(server.kept("allianceHome"), "lastCall", timeBetweenCalls), mostCalls);
    while (due-- > 0) letAllyCall(server, *alliance, due * timeBetweenCalls);
}

/// Where the calls of players are who have no alliance.
Array& waitingCalls(PracticeServer& server) { return listAt(server.world("calls"), "waiting"); }

void moveCalls(Array& from, Array& to, const Lord& caller) {
    for (auto& call : recordsIn(from)) {
        if (call->text("senderId") != caller.uid) continue;
        from.remove(call);
        // Otherwise the time spent without an alliance would count as turns and bring several
        // helps at once on joining.
        call->set("lastHelped", now());  // nobody has helped meanwhile
        // Calls of a made-up lord are dropped when he leaves.
        if (!caller.isMadeUp) to.add(call);
    }
}

const Answers answers([](PracticeServer& server) {
    onAlliance(server, "al.callhelp", "help", callForHelp);
    onAlliance(server, "al.showhelp", "help", listCalls);
    onAlliance(server, "al.renderhelp", "help", help);
    onAlliance(server, "al.helpall", "help", help);
    server.onDue(nextHelp, goOn);
    server.onTime(goOn);
});

}  // namespace

void takeCallsAlong(PracticeServer& server, Dictionary& alliance, const Lord& leaver) {
    moveCalls(listAt(alliance, "helps"), waitingCalls(server), leaver);
}

void bringCalls(PracticeServer& server, Dictionary& alliance, const Lord& newcomer) {
    moveCalls(waitingCalls(server), listAt(alliance, "helps"), newcomer);
}
