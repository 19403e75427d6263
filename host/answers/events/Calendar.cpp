/*
 * Turns the rows of the data group "activity" into dated runs of events, and keeps what belongs to
 * one run apart from the next. A run is worked out from the clock at each call, and its start
 * tells it from the event's other runs: the player's record, the table of scores and the dice of a
 * ranking all depend on it. Scores go through `noteScore` into `world("scores")`, from where
 * `rankingOf` reads those of the device's other lords; the player's own score is passed in by the
 * caller.
 */
#include "host/answers/events/Calendar.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "host/answers/quests/Quests.h"
#include "host/server/mail/MailedRewards.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Beginning.h"
#include "host/server/world/Wars.h"

#include <random>

using namespace engine;
using namespace ServerTime;

namespace {

constexpr int bestRanks = 10;

// A row with a "road" gets no times, as it returns before a run is worked out.
Dictionary* describeEvent(PracticeServer& server, const Dictionary& row) {
    auto* event = copyOf(row, {"id", "exchange"});
    event->set("reward", rewardsOf(row.text("prize")));
    if (row.has("road")) return event;  // waits for the player however long he takes

    auto run = runOf(server, row.integer("id"));
    update(*event, *recordOf({{"startTime", run.start}, {"endTime", run.end}}));
    if (auto* alliance = run.id == EventId::Siege ? ownAlliance(server) : nullptr)
        update(*event, *copyOf(*alliance->dictionary("siege"), {"siegeST", "siegeET"}));
    if (run.id == EventId::PalaceWar) event->set("needOccupyTime", 30 * minute);
    // True again with each new run, because `keptDuring` then hands out an empty record.
    if (run.id == EventId::KingdomFight) event->set("firstEnter", !keptDuring(server, run).flag("hasEntered"));
    return event;
}

/// Lists the events. A road is among them until the player has walked it to its end.
void listEvents(PracticeServer& server, Dictionary& data) {
    auto* events = Array::create();
    for (auto& row : recordsIn(*groupFor("activity")))
        if (!row->has("road") || !isRoadWalked(server, row->integer("road"))) events->add(describeEvent(server, *row));
    data.set("activity", events);
}

/// Counts how often the game has greeted the player with an event: it does so only so many times.
void countGreeting(PracticeServer& server, const Dictionary&, Reply&) { addTo(choicesOf(server), "popupTimes", 1); }

/// The key of a contest in `world("scores")`, where its "end" stands, and by their uid the scores of this device's lords.
std::string nameOf(const EventRun& contest) { return fmt::format("{}_{}_{}", contest.id, contest.start, contest.end); }

const Answers answers([](PracticeServer& server) {
    server.onLogIn(listEvents);
    server.on("act.popup", countGreeting);
});

}  // namespace

EventRun runOf(PracticeServer& server, int eventId) {
    auto* row = rowFor(eventId);
    int64_t period = row->integer64("every") * hour, length = row->integer64("lasts") * hour;
    if (period <= 0) {  // the war for the palaces keeps its own times
        auto* war = warTimesOf(server, WorldCityType::ZodiacBuilding);
        return {eventId, war->integer64("st") * second, war->integer64("et") * second};
    }
    int64_t start = beginningOfWorld(server) + row->integer64("first") * hour;
    // Skips the runs that are over, in whole periods. With a period of 168 hours, a length of 48
    // and a first start at 0, hour 50 gives (50 - 48) / 168 + 1 = 1 period, so the next run starts
    // at 168. At hour 216 that one is over too, as its end is exclusive, and the start becomes
    // 336.
    if (now() >= start + length) start += ((now() - start - length) / period + 1) * period;
    return {eventId, start, start + length};
}

EventRun runUnder(PracticeServer& server, std::string_view key) {
    EventRun first;
    for (auto& row : recordsIn(*groupFor("activity"))) {
        if (row->text("record") != key) continue;
        // An id of 0 means that nothing is found yet; the caller gets it too when no row has the
        // key.
        if (auto run = runOf(server, row->integer("id")); !first.id || run.start < first.start) first = run;
    }
    return first;
}

Dictionary* describeRun(const EventRun& run) {
    return recordOf({{"id", run.id}, {"readyTime", run.start - day}, {"beginTime", run.start}, {"endTime", run.end}});
}

Dictionary& keptDuring(PracticeServer& server, const EventRun& run) {
    auto& kept = recordAt(server.kept("events"), run.id);
    // One record serves all runs of an event, so asking for a run with another start wipes it.
    // Read what is needed of an ended run before asking for the next.
    if (kept.integer64("start") != run.start) {
        kept.clear();
        kept.set("start", run.start);
    }
    return kept;
}

void mailPrize(PracticeServer& server, int eventId, std::string_view rewards, const std::string& reason) {
    auto event = textFor(rowFor(eventId)->text("name"));
    mailRewards(server, textFor("event_prize", event), textFor("event_prize_text", reason, event), *rewardsOf(rewards));
}

Dictionary* prizeForRanks(int from, int to, std::string_view rewards) {
    return recordOf({{"from", from}, {"to", to}, {"reward", rewardsOf(rewards)}});
}

Dictionary* prizeForTheBest(int eventId) { return prizeForRanks(1, bestRanks, rowFor(eventId)->text("prize")); }

void rewardTheBest(PracticeServer& server, const EventRun& contest, int64_t ownScore) {
    int rank = ownRankIn(server, contest, ownScore);
    if (rank > 0 && rank <= bestRanks)
        mailPrize(server, contest.id, rowFor(contest.id)->text("prize"), textFor("event_prize_rank", CC_ITOA(rank)));
}

void noteScore(PracticeServer& server, const EventRun& contest, int64_t score) {
    constexpr int64_t isReadFor = 4 * week;  // after its end
    auto& all = server.world("scores");
    // Each run adds a name of its own, so without this the table would grow with every contest.
    for (auto& name : all.keys())
        if (all.dictionary(name)->integer64("end") + isReadFor < now()) all.remove(name);
    update(recordAt(all, nameOf(contest)), *recordOf({{"end", contest.end}, {server.uid(), score}}));
}

std::vector<Dictionary*> rankingOf(PracticeServer& server, const EventRun& contest, int64_t ownScore) {
    // 0 before the start, and no longer growing after the end, so that a ranking read late does
    // not favour the made-up lords.
    double days = double(std::clamp(now(), contest.start, contest.end) - contest.start) / day;
    // The same seed gives each made-up lord the same zeal at every call, as long as `allLords`
    // keeps its order: each takes one draw in turn.
    std::minstd_rand dice(uint32_t(contest.start / hour));
    auto scoreOf = [&, others = server.world("scores").dictionary(nameOf(contest))](const Lord& lord) {
        if (!lord.isMadeUp) return lord.uid == server.uid() ? ownScore : others->integer64(lord.uid);
        // From 0 to 39. A power of 10000 and a zeal of 20 make 100 * 20 * 1.5 = 3000 points after
        // a day and a half; a zeal of 0 keeps the lord out of the ranking.
        double zeal = double(dice() % 40);
        return int64_t(std::sqrt(lord.power) * zeal * days);
    };
    std::vector<Dictionary*> ranking;
    for (auto& lord : allLords(server)) {
        auto score = scoreOf(lord);
        if (score <= 0) continue;
        ranking.push_back(
            recordOf({{"uid", lord.uid}, {"name", lord.name}, {"num", score}, {"allianceAbbr", tagOf(server, lord.allianceId)}}));
    }
    putInOrder(ranking);
    return ranking;
}

void putInOrder(std::vector<Dictionary*>& ranking) {
    // Equal scores keep their earlier order and still get different ranks: 50, 50 and 30 become 1,
    // 2 and 3.
    std::ranges::stable_sort(ranking, std::greater{}, [](auto* entry) { return entry->integer64("num"); });
    for (int rank = 0; auto* entry : ranking) entry->set("rank", ++rank);
}

int ownRankIn(PracticeServer& server, const EventRun& contest, int64_t ownScore) {
    if (ownScore <= 0) return 0;
    for (auto* entry : rankingOf(server, contest, ownScore))
        if (entry->text("uid") == server.uid()) return entry->integer("rank");
    return 0;
}

Array* topOf(const std::vector<Dictionary*>& ranking) {
    constexpr size_t most = 10;
    auto* top = Array::create();
    for (size_t at = 0; at < std::min(most, ranking.size()); ++at) top->add(ranking[at]);
    return top;
}
