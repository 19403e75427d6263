#include "game/quests/daily/DailyActiveCommands.h"

#include "game/events/GCMRewardController.h"
#include "game/quests/daily/DailyActiveController.h"

using namespace engine;

void DailyAcitveInitCmd::handleSuccess(Dictionary* params) { DailyActiveController::shared()->init(params); }

DailyActiveRewardCmd::DailyActiveRewardCmd(const std::string& guideStep) : CommandBase("daily.quest.reward") {
    if (!guideStep.empty()) putParam("guideStep", guideStep);
    setRefusalNotice(RefusalNotice::Dialog);
}

void DailyActiveRewardCmd::handleSuccess(Dictionary* params) {
    GCMRewardController::getInstance()->retReward2(params->array("award"), true);
    DailyActiveController::shared()->updateCurReward();
    DailyActiveController::shared()->endGetBoxReward();
}

void DailyActiveRewardCmd::handleFailure() { DailyActiveController::shared()->endGetBoxReward(); }

void DailyActiveFirstCmd::handleSuccess(Dictionary*) { DailyActiveController::shared()->updateBoxInfo(); }
