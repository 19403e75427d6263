/*
 * Fights the stages of the campaign and sweeps the cleared ones for part of their rewards. Whether
 * a stage is open or cleared is read from its quest, and a first win is told as a deed. A sweep
 * checks its conditions, takes its price and puts the rewards on a queue, from which they are
 * handed out when the work is finished. The number of sweeps begun is counted in the player's
 * world record, sets the price, and starts anew each day.
 */
#include "game/troops/campaign/Campaign.h"
#include "game/base/LocalController.h"
#include "game/items/ItemId.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/texts/army/Battle.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/quests/Quests.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/player/Works.h"
#include "host/server/ServerCity.h"

using namespace engine;

// The stages of the campaign are fought by the rule of all fights, but the player's fallen get up again afterwards.

namespace Refusal {
// Adds to the shared namespace, so that the handlers name these refusals just like the common
// ones.
constexpr auto StageLocked = Text::clearEarlierStagesFirst;
constexpr auto StageCleared = Text::stageAlreadyCleared;
constexpr auto SoldiersMissing = "campaign_soldiers_missing";
constexpr auto NothingToSweep = "campaign_nothing_to_sweep";
constexpr auto NoSweepsLeft = Text::noSweepsLeftToday;
}  // namespace Refusal

namespace {

constexpr int sweepsADay = 5, goldForEachEarlierSweep = 20, secondsForEachStage = 60;

/// The rows of the stages whose chests the player has claimed, in their order.
std::vector<Dictionary*> clearedStages(PracticeServer& server) {
    std::vector<Dictionary*> rows;
    for (int count = 0;; ++count) {
        // Turns a running count into chapter and stage, both from 1: count 0 is the first stage of
        // chapter 1, and count `perChapter` the first of chapter 2.
        CampaignStage stage{count / CampaignStage::perChapter + 1, count % CampaignStage::perChapter + 1};
        // The first stage not claimed ends the list, so one claimed beyond a gap would not be
        // counted.
        if (!isQuestClaimed(server, std::to_string(stage.questId()))) return rows;
        rows.push_back(rowFor(stage.questId()));
    }
}

/// The soldiers that a request names; none when the player lacks some of them.
Army chosenSoldiers(PracticeServer& server, const Dictionary& counts) {
    Army chosen, free = atHome(server, "army");
    for (auto& key : counts.keys()) {
        int id = intOf(key);
        int64_t count = counts.integer64(key);
        // One wrong count voids the whole choice: with 100 at home, 101 or -1 gives an empty army
        // and not 100 soldiers. Zeros are left out, so a choice of nothing is empty as well, and
        // the fight refuses both alike.
        if (count < 0 || count > free[id]) return {};
        if (count > 0) chosen[id] = count;
    }
    return chosen;
}

// The cast cuts fractions off, so a share of 0.3 of 5 soldiers fells 1. What one band loses is the
// other's kills, which is why a fight calls this once for each side.
void fell(Band& band, double share, Band& enemy) {
    for (auto [id, count] : band.soldiers) band.dead[id] = int64_t(double(count) * share);
    enemy.kills = sizeOf(band.dead);
}

void fight(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto id = request.text("taskid");
    int stage = request.integer("taskid");
    // Keeps the ids of other quests out; `endId` itself is already outside.
    if (stage < CampaignStage::firstId || stage >= CampaignStage::endId) return reply.refuse(Refusal::BadRequest);
    bool isOpen = isQuestOpen(server, id);
    if (!isOpen && !isQuestClaimed(server, id)) return reply.refuse(Refusal::StageLocked);
    // A cleared stage can be fought again only while this switch is above 0.
    if (!isOpen && rowFor("game_carbon")->integer("on") <= 0) return reply.refuse(Refusal::StageCleared);
    Band own{server.uid(), chosenSoldiers(server, *request.dictionary("soldiers"))}, wild{"", armyOf(rowFor(id)->text("arm"))};
    if (own.soldiers.empty()) return reply.refuse(Refusal::SoldiersMissing);

    // The lower bound of 1 keeps a band without strength from causing a division by zero.
    // Strengths of 3000 and 2000 give 1.5, a win; equal ones give 1, which is a defeat.
    double odds = strengthOf(server, own, {wild}) / std::max(strengthOf(server, wild, {own}), 1.0);
    bool isWon = odds > 1;
    fell(own, shareFallen(odds, isWon), wild);
    // Beaten enemies fall to the last one. If they win, their share is that of a winner with the
    // odds turned round, so 0.5 becomes 2.
    fell(wild, isWon ? 1 : shareFallen(1 / odds, true), own);
    // The game gets 0 for a win and 1 for a defeat.
    reply.set("result", int(!isWon));
    reply.set("atkReport", own.linesOf(own.soldiers));
    reply.set("defReport", wild.linesOf(wild.soldiers));
    // Winning a cleared stage again tells no deed. The fallen stand only in the reports; nothing
    // here takes soldiers from the player.
    if (isWon && isOpen) tellDeed(server, {Deed::CampaignWon, stage});
}

/// The day's first sweep is free.
int sweepPrice(PracticeServer& server) { return worldOf(server).integer("sweepAccount") * goldForEachEarlierSweep; }

/// A quarter of the experience, wood and food of all cleared stages, and the item of the last that had one.
Array* sweepRewards(const std::vector<Dictionary*>& stages) {
    constexpr int part = 4;
    std::map<int, int64_t> sums;
    Ref<Dictionary> item;
    for (auto* stage : stages)
        for (auto& reward : recordsIn(*rewardsOf(stage->text("reward")))) {
            // Each later item takes the place of the one before, which leaves the last.
            if (reward->integer("type") == Resource::Item) item = reward;
            else sums[reward->integer("type")] += reward->integer64("value");
        }
    auto* rewards = Array::create();
    // The quarter is taken from the whole sum, which loses less to rounding: three stages with 6
    // wood give 18 / 4 = 4, not three times 1. Sums below 4 would come to 0 and are left out, as
    // are other kinds of resources.
    for (int type : {Resource::Experience, Resource::Wood, Resource::Food})
        if (sums[type] >= part) rewards->add(rewardOf(type, sums[type] / part));
    if (item) rewards->add(item.get());
    return rewards;
}

void offerSweep(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto stages = clearedStages(server);
    // Twelve stages take 720 seconds; the start reckons in the same way, so the offer holds.
    reply.set("sweepSecond", int(stages.size()) * secondsForEachStage);
    reply.set("needGold", sweepPrice(server));
    reply.set("sweepReward", sweepRewards(stages));
}

/// Begins a sweep. Where it is not free, an item pays for it in place of gold.
void startSweep(PracticeServer& server, const Dictionary&, Reply& reply) {
    ServerCity city(server);
    auto& counts = worldOf(server);
    auto stages = clearedStages(server);
    // This and the next two checks come before the price, so a refused sweep costs neither item
    // nor gold.
    if (stages.empty()) return reply.refuse(Refusal::NothingToSweep);
    if (auto* queue = city.queueOf(QueueType::Sweep); queue && city.isBusy(*queue)) return reply.refuse(Refusal::QueueBusy);
    if (counts.integer("sweepAccount") >= counts.integer("sweepMax")) return reply.refuse(Refusal::NoSweepsLeft);
    // The price is 0 for the first sweep and 40 for the third. Gold is touched only when there is
    // no item to spend.
    if (int price = sweepPrice(server); price > 0) {
        if (auto* item = city.spendItem(ItemId::Sweep)) reply.set("dec", copyOf(*item));
        else if (!city.takeGold(price)) return reply.refuse(Refusal::NoGold);
    }

    // Counted after the price is known, or the first sweep would already cost 20.
    addTo(counts, "sweepAccount", 1);
    auto& queue = city.openQueue(QueueType::Sweep);
    city.start(queue, recordOf({{"itemId", stages.back()->integer("id")}}), int64_t(stages.size()) * secondsForEachStage);
    // The rewards are settled at the start, so stages cleared while the sweep runs add nothing to
    // it.
    queue.set("sweepReward", sweepRewards(stages));
    reply.set("gold", city.gold());
    reply.set("queue", copyOf(queue));
}

void handOut(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& queue = ServerCity(server).openQueue(QueueType::Sweep);
    reply.set("sweepReward", grant(server, *queue.array("sweepReward")));
    // Once granted, the rewards leave the queue, so they are not there to be handed out a second
    // time.
    queue.remove("sweepReward");
}

const Answers answers([](PracticeServer& server) {
    defineWork(server, {QueueType::Sweep}, {.finish = handOut});
    server.on("task.battle.monster", fight);
    server.on("sweep.info.detail", offerSweep);
    server.on("sweep.start", startSweep);
    server.on("sweep.info.account", [&server](const Dictionary&, Reply& reply) {
        reply.params = copyOf(worldOf(server), {"sweepAccount", "sweepMax"});
    });
    // Both values are set together, which allows five sweeps a day at 0, 20, 40, 60 and 80 gold.
    server.onNewDay([](PracticeServer& server) {
        update(worldOf(server), *recordOf({{"sweepAccount", 0}, {"sweepMax", sweepsADay}}));
    });
});

}  // namespace
