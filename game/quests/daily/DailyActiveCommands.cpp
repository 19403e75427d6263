/*
 * Passes the server's answers about the daily tasks on to their controller.
 */
#include "game/quests/daily/DailyActiveCommands.h"

#include "game/items/rewards/GCMRewardController.h"
#include "game/quests/daily/DailyActiveController.h"

using namespace engine;

void DailyAcitveInitCmd::handleSuccess(Dictionary* params) { dailyTasks().init(params); }

void DailyActiveRewardCmd::handleSuccess(Dictionary* params) {
    rewardFlights().retReward2(params->array("award"), true);
    // Must come before `endGetBoxReward`, which clears the points of the chest that this counts as
    // opened.
    dailyTasks().updateCurReward();
    dailyTasks().endGetBoxReward();
}

void DailyActiveRewardCmd::handleFailure() { dailyTasks().endGetBoxReward(); }

void DailyActiveFirstCmd::handleSuccess(Dictionary*) { dailyTasks().updateBoxInfo(); }
