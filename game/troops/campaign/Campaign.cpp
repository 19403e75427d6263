/*
 * Reads the player's place in the campaign from the current quests, and the state of the sweep
 * from its queue. Nothing is stored here, so each call tells the present state.
 */
#include "game/troops/campaign/Campaign.h"

#include "game/base/LocalController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/models/GlobalData.h"
#include "game/quests/QuestController.h"

namespace Campaign {

CampaignStage currentStage() {
    for (auto& [id, quest] : quests().currentQuests)
        if (auto number = engine::integerOf(id); CampaignStage::isOne(number)) return CampaignStage::of(int(number));
    // Chapter 10, number 11: its quest id 2610011 is above that of every real stage, and
    // stagesBefore gives 100.
    return {CampaignStage::lastChapter, CampaignStage::perChapter + 1};
}

bool allowsRepeats() { return rowFor("game_carbon")->integer("on") > 0; }

Sweep sweepState() {
    auto* queue = sweepQueue();
    if (!queue || (queue->endTime == 0 && queue->startTime == 0 && queue->key.empty())) return Sweep::Idle;
    return sweepSecondsLeft() > 0 ? Sweep::Running : Sweep::Finished;
}

const QueueInfo* sweepQueue() { return queues().findOfType(QueueType::Sweep); }

int sweepSecondsLeft() { return QueueProgress(sweepQueue()).secondsLeft; }

}  // namespace Campaign
