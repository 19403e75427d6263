/*
 * Keeps the player's achievements and the medals that they earn. Progress is not stored here but
 * asked of the goals; what is kept are the ids of achievements reached and of those claimed. From
 * each series only the first unclaimed one is current, and claiming it brings up the next.
 * `tellProgress` notes and pushes what an advance has changed, while the medals follow entirely
 * from what has been claimed.
 */
#include "host/answers/quests/Achievements.h"

#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/quests/AchievementInfo.h"
#include "game/models/quests/QuestInfo.h"
#include "host/answers/quests/Progress.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/Players.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <set>

using namespace engine;

// An achievement is its row of the data table here. One with "weekly" has to be reached within a week.

namespace {

constexpr int64_t never = 4'102'444'800'000;  // the year 2100

auto achievements() { return recordsIn(*groupFor("achievement")); }
Dictionary& claimed(PracticeServer& server) { return recordAt(server.kept("achievements"), "claimed"); }
/// The achievements that the player has reached. Those of a week stay so when it is over.
Dictionary& reached(PracticeServer& server) { return recordAt(server.kept("achievements"), "reached"); }

Span spanOf(const Dictionary& row) { return row.flag("weekly") ? Span::ThisWeek : Span::Ever; }

int64_t progressIn(PracticeServer& server, const Dictionary& row) {
    int64_t target = row.integer64("para1");
    // Progress is cut at the target, so 14 of 10 shows as 10. One noted as reached shows its full
    // target, whatever its goal counts by now.
    return reached(server).has(row.text("id")) ? target : std::min(progressOf(server, Goal::of(row), spanOf(row)), target);
}

int stateOf(PracticeServer& server, const Dictionary& row) {
    // Asked first, because a claimed achievement has also reached its target and would pass for
    // merely finished.
    if (claimed(server).has(row.text("id"))) return QuestState::Claimed;
    return progressIn(server, row) >= row.integer64("para1") ? QuestState::Finished : QuestState::Open;
}

Dictionary* describe(PracticeServer& server, const Dictionary& row) {
    int64_t start = beginningOf(spanOf(row));
    return recordOf({{"id", row.text("id")},
                     {"state", stateOf(server, row)},
                     {"num", progressIn(server, row)},
                     {"start", start},
                     {"end", row.flag("weekly") ? start + ServerTime::week : never},
                     {"reward", rewardsOf(row.text("reward"))}});
}

/// The first unclaimed achievement of each series, as far as the castle is large enough for it.
std::vector<Ref<Dictionary>> currentAchievements(PracticeServer& server) {
    int castleLevel = ServerCity(server).levelOf(BuildingType::Main);
    std::vector<Ref<Dictionary>> current;
    std::set<int> seriesSeen;
    for (auto& row : achievements()) {
        // A claimed row does not enter `seriesSeen`, which lets the next row of its series be the
        // first. This relies on the table listing a series in order.
        bool isFirst = !claimed(server).has(row->text("id")) && seriesSeen.insert(row->integer("series")).second;
        // The castle is checked after the series has been noted. If the first unclaimed row needs
        // level 10 and the castle has 8, the series shows nothing, rather than a later row with a
        // lower demand.
        if (isFirst && row->integer("show") <= castleLevel) current.push_back(row);
    }
    return current;
}

Dictionary* currentOfSeries(PracticeServer& server, int series) {
    for (auto& row : currentAchievements(server))
        if (row->integer("series") == series) return row;
    return nullptr;
}

template <class Concerns>
void tell(PracticeServer& server, Concerns concerns) {
    auto* news = Array::create();
    for (auto& row : currentAchievements(server))
        if (concerns(*row)) news->add(describe(server, *row));
    if (!news->empty()) server.push("push.achieve.complete", recordOf({{"achieve", news}}));
}

/// Notes which achievements are reached now that a goal has advanced, and tells of those that it concerns.
void tellProgress(PracticeServer& server, Goal goal, int64_t amount) {
    // A larger castle can bring up achievements with any goal, so all the current ones are told
    // when its level rises.
    bool mayShowMore = goal == Goal{Goal::BuildingLevel, BuildingType::Main};
    tell(server, [&](const Dictionary& row) {
        if (Goal::of(row) != goal) return mayShowMore;
        // Noted even if the row is not told afterwards, and before `describe` reads its state.
        if (stateOf(server, row) == QuestState::Finished) reached(server).set(row.text("id"), 1);
        // Tells of a row only if it was still open before this advance. For a target of 10 and an
        // advance of 3, a progress of 12 is told, as it was 9 before; one of 15 is not, as it was
        // already 12.
        return mayShowMore || progressOf(server, goal, spanOf(row)) - amount < row.integer64("para1");
    });
}

void list(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& list = listAt(*reply.params, "list");
    // Claimed achievements come first, then the current ones. Later ones of a series stay out
    // until their turn comes.
    for (auto& row : achievements())
        if (claimed(server).has(row->text("id"))) list.add(describe(server, *row));
    for (auto& row : currentAchievements(server)) list.add(describe(server, *row));
}

/// The levels of the medals that these achievements have earned, by their ids.
std::map<std::string, int> medalsFor(const Dictionary& claimed) {
    std::map<std::string, int> medals;
    for (auto& row : achievements())
        if (row->has("medal") && row->integer("level") >= MedalInfo::earningLevel && claimed.has(row->text("id")))
            medals[row->text("medal")] = row->integer("level");
    return medals;
}

Array* describeMedals(const Dictionary& claimed) {
    auto* list = Array::create();
    for (auto& [id, level] : medalsFor(claimed)) list->add(recordOf({{"id", id}, {"level", level}}));
    return list;
}

void claim(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto id = request.text("id");
    if (claimed(server).has(id)) return reply.refuse(Refusal::AlreadyDone);
    auto* row = currentOfSeries(server, rowFor(id)->integer("series"));
    // Only the current achievement of a series can be claimed. A later one is refused even if its
    // target has been met.
    if (!row || row->text("id") != id) return reply.refuse(Refusal::NotFound);
    if (stateOf(server, *row) != QuestState::Finished) return reply.refuse(Refusal::NotYet);

    // Marked before the next one is looked up, since `currentOfSeries` would otherwise find this
    // same achievement again.
    claimed(server).set(id, 1);
    reply.set("reward", grant(server, *rewardsOf(row->text("reward"))));
    if (auto* next = currentOfSeries(server, row->integer("series"))) reply.set("next", describe(server, *next));
    // A player who wears no medal puts on the one just earned. If he wears one already, his choice
    // stands.
    if (lordRecordOf(server).text("medal").empty() && medalsFor(claimed(server)).contains(row->text("medal"))) {
        lordRecordOf(server).set("medal", row->text("medal"));
        reply.set("medal", row->text("medal"));
    }
}

void listMedals(PracticeServer& server, const Dictionary&, Reply& reply) { reply.set("medal", describeMedals(claimed(server))); }

void wearMedal(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto id = request.text("medal");
    // An empty id takes the medal off and needs no check; any other must be a medal that he has
    // earned.
    if (!id.empty() && !medalsFor(claimed(server)).contains(id)) return reply.refuse(Refusal::NotAllowed);
    lordRecordOf(server).set("medal", id);
}

const Answers answers([](PracticeServer& server) {
    server.on("achieve.ls", list);
    server.on("achieve.reward", claim);
    server.on("medal.list", listMedals);
    server.on("medal.save", wearMedal);
    onAdvance(server, tellProgress);
    // A new day may begin a new week, which changes the progress and dates of weekly achievements,
    // so these are told afresh.
    server.onNewDay([](PracticeServer& server) { tell(server, [](const Dictionary& row) { return row.flag("weekly"); }); });
});

}  // namespace

Dictionary* honoursOf(PracticeServer& server, const std::string& uid) {
    auto& claimed = recordAt(server.players().keptOf(uid, "achievements"), "claimed");
    // "achieveNum" is a share, not a count: 30 claimed of 120 give 0.25. Both numbers are made
    // doubles because a division of integers would give 0 here.
    return recordOf({{"achieveNum", double(claimed.size()) / double(groupFor("achievement")->size())},
                     {"medalList", describeMedals(claimed)}});
}
