#pragma once

#include <cstdint>

class QueueInfo;

/// A stage of the campaign, which has ten chapters of ten. Each is a quest: won by a fight, and left when its chest is claimed.
struct CampaignStage {
    static constexpr int lastChapter = 10, perChapter = 10;
    static constexpr int firstId = 2600000, endId = 2700000;

    static constexpr bool isOne(int64_t questId) { return questId >= firstId && questId < endId; }
    static constexpr CampaignStage of(int questId) { return {questId / 1000 % 100, questId % 100}; }
    constexpr int questId() const { return firstId + chapter * 1000 + number; }
    constexpr int stagesBefore() const { return (chapter - 1) * perChapter + number - 1; }

    int chapter = 1, number = 1;
};

namespace Campaign {

/// The stage that the player is at; one beyond the last when he is through.
CampaignStage currentStage();
/// Whether stages that were claimed may be fought again.
bool allowsRepeats();

/// The sweep brings the rewards of the stages behind the player, for time instead of fights.
enum class Sweep { Idle, Running, Finished };
Sweep sweepState();
/// Null before the first sweep.
const QueueInfo* sweepQueue();
int sweepSecondsLeft();

}  // namespace Campaign
