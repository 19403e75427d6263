#include "game/quests/QuestCommands.h"

#include "game/base/News.h"
#include "game/quests/QuestController.h"

using namespace engine;

QuestRewardCommand::QuestRewardCommand(const std::string& id, const std::string& guideStep) : CommandBase("task.reward.get") {
    putParam("id", id);
    if (!guideStep.empty()) putParam("guideStep", guideStep);
    setRefusalNotice(RefusalNotice::Dialog);
}

void QuestRewardCommand::handleSuccess(Dictionary* params) {
    QuestController::getInstance()->endGetReward(getData()->text("id"), params);
}

void QuestRewardCommand::handleFailure() { QuestController::getInstance()->resetGettingRewardFlag(); }

void QuestStageRDCommand::handleSuccess(Dictionary* params) { QuestController::getInstance()->endGetStateRd(params); }

void GetRdCommand::handleSuccess(Dictionary* params) {
    QuestController::getInstance()->endGetRewardById(getData()->integer("rewardId"), params);
}

void QuestRewardInfoGetCommand::handleSuccess(Dictionary* params) {
    for (auto& id : params->keys())
        if (auto* rewards = params->as<Array>(id)) QuestController::getInstance()->setQuestReward(id, rewards);
    post("questRewardDataBack");
}
