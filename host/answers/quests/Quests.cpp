/*
 * Tells the player's quests at log-in, pushes their progress and pays for them when claimed.
 * QuestBook sorts the rows of the table into chains, and claims are kept by id, so the current
 * quest of an ordinary chain is its first unclaimed one. Claiming closes that quest, grants its
 * rewards and answers with the one that follows. Road tasks are chains of one that open day by
 * day; claiming them advances the goal that the end of their road pays for.
 */
#include "host/answers/quests/Quests.h"

#include "game/base/LocalController.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/QuestCommands.h"
#include "host/answers/quests/Progress.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

constexpr std::string_view lists[] = {"task", "ckfTask", "sdTask"};

/// A row of the data table.
struct Quest {
    explicit Quest(const Dictionary& row)
        : id(row.text("id")),
          type(row.integer("type")),
          goal(Goal::of(row)),
          target(row.integer64("para2")),
          dayOfRoad(type == QuestType::FirstRoad || type == QuestType::SecondRoad ? row.integer("order1") : 0),
          reward(row.text("reward")) {}

    std::string_view list() const { return dayOfRoad ? "sdTask" : type == QuestType::CrossKingdom ? "ckfTask" : "task"; }
    /// The end of a road pays for each task that was claimed on it, and stays open for those that are claimed later.
    bool endsRoad() const { return dayOfRoad == QuestInfo::endOfRoad; }

    std::string id;
    // Must stay declared before `dayOfRoad`, which is worked out from it: members are initialized
    // in the order of declaration.
    int type;
    Goal goal;
    int64_t target;
    int dayOfRoad;  // from 1; 0 for other quests
    std::string reward;
};

using Chain = std::vector<Quest>;

/// Quests of one type and goal follow each other, as do the stages of the campaign. Each task of a road stands alone.
struct QuestBook {
    QuestBook() {
        // Each row joins the first chain whose front it follows, so the order of the table is the
        // order in which quests are offered. Two rows of one type and goal with targets 5 and 10
        // form one chain, and the second shows up once the first is claimed.
        for (auto& row : recordsIn(*groupFor("quest"))) {
            Quest quest(*row);
            auto chain = std::ranges::find_if(chains, [&](const Chain& chain) { return follows(quest, chain.front()); });
            if (chain == chains.end()) chains.push_back({quest});
            else chain->push_back(quest);
        }
    }
    static bool follows(const Quest& quest, const Quest& first) {
        return quest.type == first.type && !quest.dayOfRoad && (quest.type == QuestType::Campaign || quest.goal == first.goal);
    }

    std::vector<Chain> chains;
};

// The book doesn't change once built, so pointers and references to its chains and quests stay
// good while claims are recorded elsewhere.
const std::vector<Chain>& chains(PracticeServer& server) { return server.part<QuestBook>().chains; }
Dictionary& claimed(PracticeServer& server) { return recordAt(server.kept("quests"), "claimed"); }

/// The quest of a chain that the player has; null when he is through. The tasks of a road stay.
const Quest* currentOf(PracticeServer& server, const Chain& chain) {
    auto& done = claimed(server);
    // A road task is returned even when claimed, so a current quest can be in the state Claimed.
    auto quest = std::ranges::find_if(chain, [&](const Quest& quest) { return quest.dayOfRoad || !done.has(quest.id); });
    return quest != chain.end() ? &*quest : nullptr;
}

// Looks at current quests alone: the id of a later quest in a chain gives null until those before
// it are claimed.
const Chain* chainAt(PracticeServer& server, const std::string& id) {
    for (auto& chain : chains(server))
        if (auto* quest = currentOf(server, chain); quest && quest->id == id) return &chain;
    return nullptr;
}

int64_t openingOf(PracticeServer& server, const Quest& quest) {
    // Day 1 opens with the roads themselves, day 3 two days later. The 0 of other quests lies
    // before any time, so they are open at once.
    return quest.dayOfRoad ? beginningOfRoads(server) + (quest.dayOfRoad - 1) * ServerTime::day : 0;
}

/// For how many tasks the ends of the roads have paid, by their ids.
Dictionary& tasksPaid(PracticeServer& server) { return recordAt(server.kept("quests"), "tasksPaid"); }

/// The end of a road counts what it has yet to pay for.
int64_t progressIn(PracticeServer& server, const Quest& quest) {
    // Only ends of roads have an entry in tasksPaid; for other quests nothing is subtracted. With
    // 9 tasks claimed and 6 paid for, 3 are left.
    return progressOf(server, quest.goal) - tasksPaid(server).integer64(quest.id);
}

int stateOf(PracticeServer& server, const Quest& quest) {
    if (claimed(server).has(quest.id)) return QuestState::Claimed;
    // For the end of a road one unpaid task is enough to claim; its target decides only when it
    // closes.
    return progressIn(server, quest) >= (quest.endsRoad() ? 1 : quest.target) ? QuestState::Finished : QuestState::Open;
}

Array* rewardsFor(PracticeServer& server, const Quest& quest) {
    auto* rewards = rewardsOf(quest.reward);
    // The table's reward is for one task: a value of 50 becomes 150 for 3 unpaid tasks. With none
    // or one it is shown as it stands.
    if (int64_t tasks = progressIn(server, quest); quest.endsRoad() && tasks > 1)
        for (auto& reward : recordsIn(*rewards)) reward->set("value", reward->integer64("value") * tasks);
    return rewards;
}

Dictionary* describe(PracticeServer& server, const Quest& quest) {
    auto* record = recordOf({{"id", quest.id},
                             {"state", stateOf(server, quest)},
                             {"num", std::min(progressIn(server, quest), quest.target)},
                             {"reward", rewardsFor(server, quest)}});
    if (quest.dayOfRoad) update(*record, *recordOf({{"day", openingOf(server, quest)}, {"dayType", quest.dayOfRoad}}));
    return record;
}

void tellProgress(PracticeServer& server, Goal goal, int64_t amount) {
    // This runs after the amount was counted, so subtracting it gives the earlier progress. A
    // quest that had reached its target by then is not pushed again.
    int64_t before = progressOf(server, goal) - amount;
    auto* news = Dictionary::create();
    for (auto& chain : chains(server)) {
        // The kind of the first quest rules out most work early. Stages of the campaign share a
        // chain whatever their goals, so the current quest's own goal is compared as well.
        auto* quest = chain.front().goal.kind == goal.kind ? currentOf(server, chain) : nullptr;
        if (quest && quest->goal == goal && before < quest->target) listAt(*news, quest->list()).add(describe(server, *quest));
    }
    if (!news->empty()) server.push("task.push", news);
}

/// Closes a quest and returns its rewards. The end of a road closes only when it has paid for all of its tasks.
Array* close(PracticeServer& server, const Quest& quest) {
    // Worked out before tasksPaid is raised, or the unpaid tasks would already be 0. With 6
    // claimed and 4 paid, the reward is doubled and 6 is stored; the quest itself closes once the
    // progress reaches its target.
    auto* rewards = rewardsFor(server, quest);
    int64_t progress = progressOf(server, quest.goal);
    if (quest.endsRoad()) tasksPaid(server).set(quest.id, progress);
    if (!quest.endsRoad() || progress >= quest.target) claimed(server).set(quest.id, 1);
    return rewards;
}

void claim(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto id = request.text("id");
    // Asked before the search, because a claimed road task is still found as current, while a
    // claimed quest of another chain would be reported as not found.
    if (claimed(server).has(id)) return reply.refuse(Refusal::AlreadyDone);
    auto* chain = chainAt(server, id);
    if (!chain) return reply.refuse(Refusal::NotFound);
    auto& quest = *currentOf(server, *chain);
    if (stateOf(server, quest) != QuestState::Finished || ServerTime::now() < openingOf(server, quest))
        return reply.refuse(Refusal::NotYet);

    auto* rewards = close(server, quest);
    if (quest.type != QuestType::Uncounted) addTo(*server.player(), "taskCompleteNum", 1);
    reply.set("reward", grant(server, *rewards));
    // The end of a road is left out, so that it doesn't count itself among the tasks it pays for.
    if (quest.dayOfRoad && !quest.endsRoad()) advance(server, {Goal::RoadTasks, quest.type});
    tellDeed(server, {Deed::QuestCompleted, request.integer("id")});
    // Asked again after closing, so an ordinary chain gives its next quest. A road task gives
    // itself, now with its new state.
    if (auto* next = currentOf(server, *chain)) reply.set(next->list(), describe(server, *next));
}

// Goes through two tables: the id names a row of "questReward", and that row's "reward" names what
// is given.
Array* rewardList(const DictionaryKey& id) { return rewardsOf(groupFor("questReward")->dictionary(id)->text("reward")); }

void openStageChest(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& record = choicesOf(server);
    int id = record.integer("taskCompleteId");
    auto* chest = groupFor("questChest")->as<Dictionary>(id);
    if (!chest) return reply.refuse(Refusal::AlreadyDone);
    // The number of completed quests is compared, not spent, so each chest's "para1" is a total
    // since the beginning.
    if (server.player()->integer("taskCompleteNum") < chest->integer("para1")) return reply.refuse(Refusal::NotYet);

    // Chests follow each other by id, one up each time. After the last one `next` is empty and its
    // id reads as 0, so "nextRdInfo" is left out.
    auto* next = groupFor("questChest")->dictionary(id + 1);
    record.set("taskCompleteId", next->integer("id"));
    reply.set("taskCompleteId", next->integer("id"));
    if (!next->empty()) reply.set("nextRdInfo", rewardList(next->text("reward")));
    reply.set("reward", grant(server, *rewardList(chest->text("reward"))));
}

void showRewards(PracticeServer&, const Dictionary& request, Reply& reply) {
    auto* rewards = rewardList(request.integer("rewardId"));
    if (rewards->empty()) return reply.refuse(Refusal::NotFound);
    reply.set("reward", rewards);
}

void takePraise(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // On success the reply stays empty; the quests concerned are told by the push that advance
    // sets off through tellProgress.
    switch (request.integer("platforom")) {
        case FSTaskCommand::Rating: return advance(server, {Goal::Rating});
        case FSTaskCommand::Like: return advance(server, {Goal::Like});
        default: reply.refuse(Refusal::BadRequest);
    }
}

const Answers answers([](PracticeServer& server) {
    server.on("task.reward.get", claim);
    server.on("quest.stage.rd", openStageChest);
    server.on("get.rd.info", showRewards);
    server.on("praise.receive", takePraise);
    onAdvance(server, tellProgress);
    server.onLogIn([](PracticeServer& server, Dictionary& data) {
        for (auto list : lists) data.set(list, questsOf(server, list));
    });
});

}  // namespace

// Gives at most one quest for each chain. Road tasks are included before their day and after their
// claim, with "day" and "state" to tell them apart.
Array* questsOf(PracticeServer& server, std::string_view list) {
    auto* quests = Array::create();
    for (auto& chain : chains(server))
        if (auto* quest = currentOf(server, chain); quest && quest->list() == list) quests->add(describe(server, *quest));
    return quests;
}

bool isQuestOpen(PracticeServer& server, const std::string& id) {
    auto* chain = chainAt(server, id);
    // A quest that is finished but not yet claimed answers false too.
    return chain && stateOf(server, *currentOf(server, *chain)) == QuestState::Open;
}

bool isQuestClaimed(PracticeServer& server, const std::string& id) { return claimed(server).has(id); }

int64_t beginningOfRoads(PracticeServer& server) {
    auto& kept = server.kept("quests");
    // The first call fixes the day for good. Describing a road task gets here, so telling the list
    // at log-in is enough to start the roads.
    if (!kept.has("roadsBegan")) kept.set("roadsBegan", beginningOf(Span::Today));
    return kept.integer64("roadsBegan");
}

bool isRoadWalked(PracticeServer& server, int road) {
    return std::ranges::all_of(chains(server), [&](const Chain& chain) {
        // The first quest of a chain is enough, as each road task has a chain of its own. The end
        // of the road is among them, so it must have closed too.
        return chain.front().type != road || isQuestClaimed(server, chain.front().id);
    });
}
