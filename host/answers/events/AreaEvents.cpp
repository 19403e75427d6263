#include "game/base/LocalController.h"
#include "host/answers/events/Calendar.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"

// The two events on the alliances' ground. Only made-up lords are ranked in them.

using namespace engine;

namespace {

constexpr std::pair<const char*, const char*> areaEvents[] = {{"PTFActivity", "ptf"}, {"MAFActivity", "maf"}};

void describeEvents(PracticeServer& server, Dictionary& data) {
    for (auto [key, prefix] : areaEvents) {
        auto run = runUnder(server, key);
        auto* event = describeRun(run);
        for (auto* bands : {"rankReward", "allianceRankReward"})
            event->set(bands,
                       listOf({recordOf({{"from", 1}, {"to", 1}, {"reward", rewardsOf(itemFor(run.id)->text("prize"))}})}));
        data.set(key, event);
    }
}

std::vector<Dictionary*> joinedByAlliance(PracticeServer& server, const std::vector<Dictionary*>& lords) {
    std::map<std::string, Dictionary*> byId;
    std::vector<Dictionary*> ranking;
    for (auto& lord : allLords(server)) {
        auto* alliance = allianceOf(server, lord.allianceId);
        auto entry = std::ranges::find(lords, lord.uid, [](auto* entry) { return entry->text("uid"); });
        if (!alliance || entry == lords.end()) continue;
        auto*& joined = byId[lord.allianceId];
        if (!joined)
            joined = ranking.emplace_back(recordOf({{"name", alliance->text("alliancename")}, {"abbr", alliance->text("abbr")}}));
        addTo(*joined, "num", (*entry)->integer64("num"));
    }
    putInOrder(ranking);
    return ranking;
}

void tellLastWeek(PracticeServer& server, const char* key, bool ofAlliances, Reply& reply) {
    constexpr int64_t week = 7 * ServerTime::day;
    auto run = runUnder(server, key);
    auto lords = rankingOf(server, {run.id, run.start - week, run.end - week}, 0);
    auto* best = topOf(ofAlliances ? joinedByAlliance(server, lords) : lords);
    reply.set("rankTopHistory", listOf({recordOf({{"time", run.start - week}, {"roundList", best}})}));
}

const Answers answers([](PracticeServer& server) {
    server.onLogIn(describeEvents);
    for (auto [key, prefix] : areaEvents)
        server.on(fmt::format("{}.get.top.info", prefix), [](const Dictionary&, Reply&) {});  // nobody scores in these events
    for (auto [key, prefix] : areaEvents)
        for (bool ofAlliances : {false, true})
            server.on(fmt::format("{}.get.{}.top.history", prefix, ofAlliances ? "alliance" : "user"),
                      [=, &server](const Dictionary&, Reply& reply) { tellLastWeek(server, key, ofAlliances, reply); });
});

}  // namespace
