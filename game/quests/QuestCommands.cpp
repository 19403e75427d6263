/*
 * Hands the replies to quest commands to `QuestController`, along with the id or number that each
 * command was sent with.
 */
#include "game/quests/QuestCommands.h"

#include "game/base/News.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"

using namespace engine;

QuestRewardCommand::QuestRewardCommand(const std::string& id) : DialogCommand("task.reward.get") { putParam("id", id); }

void QuestRewardCommand::handleSuccess(Dictionary* params) { quests().endGetReward(getData()->text("id"), params); }

// The id is needed to free the quest, so that it can be claimed again.
void QuestRewardCommand::handleFailure() { quests().failGetReward(getData()->text("id")); }

void QuestStageRDCommand::handleSuccess(Dictionary* params) { quests().endGetStateRd(params); }

void GetRdCommand::handleSuccess(Dictionary* params) { quests().endGetRewardById(getData()->integer("rewardId"), params); }

void QuestRewardInfoGetCommand::handleSuccess(Dictionary* params) {
    // Each key is taken for a quest's id; values that are not lists are passed over.
    for (auto& id : params->keys())
        if (auto* rewards = params->as<Array>(id)) quests().setQuestReward(id, rewards);
    post(News::questRewardsCame);
}
