// The events that count points. Each day of one is a phase, with three targets and a ranking of its own.

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "host/answers/events/Calendar.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"

#include <span>

using namespace engine;
using namespace ServerTime;

namespace {

struct ScoreTarget {
    int64_t score;
    const char* reward;
};
struct RankBand {
    int from, to;
    const char* reward;
};

// The goals are for the score of one phase, so each can be reached again on the next day of the
// event.
constexpr ScoreTarget targets[] = {{5000, "3,0,10000"}, {15000, "7,200204,1"}, {40000, "5,0,100"}};
// Both ends of a band belong to it and no two bands overlap, so payRank mails at most one prize:
// rank 10 falls in the second band, and rank 51 gets nothing.
constexpr RankBand phaseBands[] = {{1, 1, "5,0,1000"}, {2, 10, "5,0,300"}, {11, 50, "7,200204,1"}};
constexpr RankBand totalBands[] = {{1, 1, "5,0,3000"}, {2, 10, "5,0,1000"}, {11, 50, "7,200204,3"}};

// The words are compared with the "deed" field of the scoring rows. A kind of deed without an
// entry here earns no points in any event.
const std::map<Deed::Kind, std::string_view> deedNames = {
    {Deed::ResourceGathered, "gather"}, {Deed::MonsterBeaten, "hunt"},  {Deed::ResourceCollected, "harvest"},
    {Deed::BuildingRaised, "build"},    {Deed::Researched, "research"}, {Deed::SoldiersTrained, "train"},
};

/// The player's part in the event that was on when he last played.
struct Contest {
    // `kept` refers to the stored record, while `run` and `phase` are copies taken here. After the
    // record changes, only a new Contest sees the new run, and beginNextPhase counts on the old
    // copies outliving the cleared record.
    explicit Contest(PracticeServer& server)
        : kept(server.kept("score")),
          run{kept.integer("id"), kept.integer64("start"), kept.integer64("end")},
          phase(kept.integer("phase")) {}

    // Keeps the id of the event but narrows the time to one day, so phase 2 goes from start + 2
    // days to start + 3 days. The rankings of a phase and of the whole event are told apart by
    // these runs.
    EventRun runOfPhase(int number) const { return {run.id, run.start + number * day, run.start + (number + 1) * day}; }
    int64_t scoreIn(int number) const { return kept.dictionary("scores")->integer64(number); }
    int64_t total() const { return kept.integer64("total"); }

    Dictionary& kept;
    EventRun run;
    int phase;  // from 0
};

Array* describeBands(std::span<const RankBand> bands) {
    auto* list = Array::create();
    for (auto [from, to, reward] : bands) list->add(prizeForRanks(from, to, reward));
    return list;
}

Dictionary* describeContest(PracticeServer& server) {
    Contest contest(server);
    auto* event = describeRun(contest.run);
    // Phases count from 0, so a run of three days has a "maxPhase" of 2.
    update(*event, *recordOf({{"curPhase", contest.phase},
                              {"maxPhase", (contest.run.end - contest.run.start) / day - 1},
                              {"nextTime", contest.runOfPhase(contest.phase).end},
                              {"rankReward", describeBands(phaseBands)},
                              {"totalRankReward", describeBands(totalBands)}}));
    return event;
}

/// Mails the prize for the player's rank, if there is one. `reason` is a text with the rank and the number of the stage.
void payRank(PracticeServer& server, const EventRun& run, int64_t score, std::span<const RankBand> bands, const char* reason,
             int stage = 0) {
    int rank = ownRankIn(server, run, score);
    for (auto [from, to, reward] : bands)
        if (from <= rank && rank <= to) mailPrize(server, run.id, reward, textFor(reason, CC_ITOA(rank), CC_ITOA(stage)));
}

// Before an event has been stored the start is 0. Answering now() then makes the change due at
// once, and beginNextPhase stores the first run.
int64_t endOfPhase(PracticeServer& server) {
    Contest contest(server);
    return contest.run.start > 0 ? contest.runOfPhase(contest.phase).end : now();
}

// Settles the old phase before it touches the record, because the scores it pays for are lost when
// a new run clears it.
void beginNextPhase(PracticeServer& server) {
    Contest old(server);
    payRank(server, old.runOfPhase(old.phase), old.scoreIn(old.phase), phaseBands, "event_prize_stage", old.phase + 1);

    auto run = runUnder(server, "scoreAct");
    // Runs are compared by their start and not by their id, so the same event coming round again
    // still counts as a new one.
    if (run.start != old.run.start) {
        // The total is read before the record is cleared, since both the prize and the kept
        // ranking below need it.
        int64_t total = old.total();
        payRank(server, old.run, total, totalBands, "event_prize_rank");
        old.kept.clear();
        update(old.kept, *recordOf({{"id", run.id}, {"start", run.start}, {"end", run.end}}));
        if (old.run.id)
            old.kept.set("last", recordOf({{"time", old.run.end}, {"rankList", topOf(rankingOf(server, old.run, total))}}));
    }
    // The phase comes from the clock and not from adding one, so days on which nobody played are
    // skipped: two and a half days after the start gives phase 2. A run that has not begun yet
    // stays at phase 0.
    old.kept.set("phase", std::max<int64_t>(now() - run.start, 0) / day);
    server.push("push.score.update", recordOf({{"scoreAct", describeContest(server)}}));
}

void count(PracticeServer& server, const Deed& deed) {
    Contest contest(server);
    // Both tests must come first: deedNames.at would throw for a kind without a name, and the
    // scoring rows are those of a running event.
    if (!deedNames.contains(deed.kind) || !contest.run.isOn()) return;
    for (auto& id : CCCommonUtils::splitString(rowFor(contest.run.id)->text("scores"), "|")) {
        auto* way = rowFor(id);
        if (way->text("deed") != deedNames.at(deed.kind)) continue;
        // Multiplies before it divides, to lose less in the rounding: 250 done at 3 points per 100
        // gives 750 / 100 = 7 points.
        int64_t points = deed.amount * way->integer("points") / way->integer("per");
        int64_t score = addTo(recordAt(contest.kept, "scores"), contest.phase, points);
        // The same points go into two rankings, that of the phase and that of the whole event.
        noteScore(server, contest.runOfPhase(contest.phase), score);
        noteScore(server, contest.run, addTo(contest.kept, "total", points));
        // A goal pays only when these points carry the score across it. From 4900, 200 points give
        // 5100 and pay the goal of 5000; the next points start above it and do not. One large gain
        // can pay several goals.
        for (auto& target : targets)
            if (score - points < target.score && target.score <= score)
                mailPrize(server, contest.run.id, target.reward, textFor("event_prize_goal", CC_CMDITOA(target.score)));
    }
}

void tellStanding(PracticeServer& server, const Dictionary&, Reply& reply) {
    Contest contest(server);
    int64_t score = contest.scoreIn(contest.phase);
    reply.set("name", rowFor(contest.run.id)->text("name"));
    reply.set("event", rowFor(contest.run.id)->text("scores"));
    reply.set("score", score);
    reply.set("rank", ownRankIn(server, contest.runOfPhase(contest.phase), score));
    reply.set("totalRank", ownRankIn(server, contest.run, contest.total()));
    for (auto& target : targets)
        listAt(*reply.params, "reward").add(recordOf({{"score", target.score}, {"reward", rewardsOf(target.reward)}}));
}

void tellPhases(PracticeServer& server, const Dictionary&, Reply& reply) {
    Contest contest(server);
    // Includes the phase that is still running, with the score as it stands now.
    for (int phase = 0; phase <= contest.phase; ++phase) {
        auto* top = topOf(rankingOf(server, contest.runOfPhase(phase), contest.scoreIn(phase)));
        listAt(*reply.params, "list").add(recordOf({{"round", phase + 1}, {"rankList", top}}));
    }
}

void tellLastEvent(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& list = listAt(*reply.params, "list");
    // Nothing is added before a first event has ended, since beginNextPhase stores "last" only for
    // a run with an id.
    if (auto* last = server.kept("score").as<Dictionary>("last")) list.add(last);
}

const Answers answers([](PracticeServer& server) {
    server.onDue(endOfPhase, beginNextPhase);
    server.onLogIn([](PracticeServer& server, Dictionary& data) { data.set("scoreAct", describeContest(server)); });
    onDeed(server, count);
    server.on("score.login", [&server](const Dictionary&, Reply& reply) { reply.set("scoreAct", describeContest(server)); });
    server.on("score.info", tellStanding);
    server.on("score.history", tellPhases);
    server.on("score.top.history", tellLastEvent);
});

}  // namespace
