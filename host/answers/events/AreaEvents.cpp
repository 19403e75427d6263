/*
 * Counts points for monsters beaten during the horde, pays a prize for them after its end, and
 * tells of the horde and the palace war at login and in last week's rankings. countMonster keeps
 * the score, start and end of a hunt in one kept record, from which endOfHunt tells when
 * rewardHunters is due. Rankings of single lords can be added up by alliance, and both kinds go
 * out through tellLastWeek.
 */
#include "host/answers/events/Calendar.h"
#include "host/answers/world/WarEnds.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Deeds.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"

// The two events on the alliances' ground: a horde of monsters to hunt, and the war for the palaces, which ends in `WarEnds`.

using namespace engine;

namespace {

struct AreaEvent {
    const char *key, *prefix;
    const char* rewarded;  // whose ranks win a prize
};
constexpr AreaEvent areaEvents[] = {{"PTFActivity", "ptf", "allianceRankReward"},  // the war for the palaces
                                    {"MAFActivity", "maf", "rankReward"}};         // the horde

// The horde. `kept("horde")` has the "start" and "end" of the event in which the player has last hunted, his "score", and whether
// he was "paid".

Dictionary& huntOf(PracticeServer& server) { return server.kept("horde"); }

void countMonster(PracticeServer& server, const Deed& deed) {
    constexpr int pointsForLevel = 100;
    auto run = runOf(server, EventId::Horde);
    if (deed.kind != Deed::MonsterBeaten || !run.isOn()) return;
    auto& hunt = huntOf(server);
    // The record of an earlier event is emptied, its "paid" mark with it, so that the score starts
    // at 0 and the new hunt can be paid too.
    if (hunt.integer64("start") != run.start) hunt.clear();
    update(hunt, *recordOf({{"start", run.start}, {"end", run.end}}));
    // The deed's id is taken as the level: level 7 gives 700 points.
    noteScore(server, run, addTo(hunt, "score", pointsForLevel * deed.id));
}

int64_t endOfHunt(PracticeServer& server) {
    auto& hunt = huntOf(server);
    // Nothing is due when he has not hunted, or already has his prize.
    return hunt.empty() || hunt.flag("paid") ? ServerTime::never : hunt.integer64("end");
}

void rewardHunters(PracticeServer& server) {
    auto& hunt = huntOf(server);
    // Without this mark the hunt would stay due, and be paid again.
    hunt.set("paid", true);
    // Rebuilt from the record, since the calendar may have gone on to another run by now.
    EventRun run{EventId::Horde, hunt.integer64("start"), hunt.integer64("end")};
    rewardTheBest(server, run, hunt.integer64("score"));
}

// What is told of both events

void describeEvents(PracticeServer& server, Dictionary& data) {
    for (auto [key, prefix, rewarded] : areaEvents) {
        auto run = runUnder(server, key);
        auto* event = describeRun(run);
        event->set(rewarded, listOf({prizeForTheBest(run.id)}));
        data.set(key, event);
    }
}

std::vector<Dictionary*> joinedByAlliance(PracticeServer& server, const std::vector<Dictionary*>& lords) {
    std::map<std::string, Dictionary*> byId;
    std::vector<Dictionary*> ranking;
    for (auto& lord : allLords(server)) {
        auto* alliance = allianceOf(server, lord.allianceId);
        // Lords who are not in the ranking, or have no alliance, add nothing.
        auto entry = std::ranges::find(lords, lord.uid, [](auto* entry) { return entry->text("uid"); });
        if (!alliance || entry == lords.end()) continue;
        // Null when an alliance is first met. The entry then made is shared by the map and the
        // ranking, so members with 300 and 500 add up to 800 in one row.
        auto*& joined = byId[lord.allianceId];
        if (!joined)
            joined = ranking.emplace_back(recordOf({{"name", alliance->text("alliancename")}, {"abbr", alliance->text("abbr")}}));
        addTo(*joined, "num", (*entry)->integer64("num"));
    }
    putInOrder(ranking);
    return ranking;
}

std::vector<Dictionary*> rankHunters(PracticeServer& server, const EventRun& run) {
    auto& hunt = huntOf(server);
    // The record holds a single event, so his score counts only if it is of the run asked for;
    // otherwise 0 is passed.
    return rankingOf(server, run, hunt.integer64("start") == run.start ? hunt.integer64("score") : 0);
}

std::vector<Dictionary*> rankWinnersOfPalaces(PracticeServer& server) {
    std::vector<Dictionary*> ranking;
    for (auto& uid : palacesWon(server).keys()) {
        auto lord = lordOf(server, uid);
        if (lord)
            ranking.push_back(recordOf({{"uid", uid},
                                        {"name", lord->name},
                                        {"num", palacesWon(server).integer(uid)},
                                        {"allianceAbbr", tagOf(server, lord->allianceId)}}));
    }
    putInOrder(ranking);
    return ranking;
}

void tellLastWeek(PracticeServer& server, const char* key, bool ofAlliances, Reply& reply) {
    using ServerTime::week;
    auto run = runUnder(server, key);
    // The horde's ranking is made for the run one week back; that of the palaces comes from the
    // wins on record, and takes no run.
    auto lords = run.id == EventId::Horde ? rankHunters(server, {run.id, run.start - week, run.end - week})
                                          : rankWinnersOfPalaces(server);
    auto* best = topOf(ofAlliances ? joinedByAlliance(server, lords) : lords);
    reply.set("rankTopHistory", listOf({recordOf({{"time", run.start - week}, {"roundList", best}})}));
}

const Answers answers([](PracticeServer& server) {
    server.onLogIn(describeEvents);
    server.onDue(endOfHunt, rewardHunters);
    onDeed(server, countMonster);
    for (auto [key, prefix, rewarded] : areaEvents)
        server.on(fmt::format("{}.get.top.info", prefix), [](const Dictionary&, Reply&) {});  // only past ones have winners
    // Makes four requests, lords and alliances for each event, with names such as
    // "ptf.get.user.top.history".
    for (auto [key, prefix, rewarded] : areaEvents)
        for (bool ofAlliances : {false, true})
            server.on(fmt::format("{}.get.{}.top.history", prefix, ofAlliances ? "alliance" : "user"),
                      [=, &server](const Dictionary&, Reply& reply) { tellLastWeek(server, key, ofAlliances, reply); });
});

}  // namespace
