/*
 * Passes the replies to achievement and medal commands on to `AchievementController`, which keeps
 * the records. Only the worn medal goes straight into the state.
 */
#include "game/quests/AchievementCommands.h"

#include "game/items/rewards/GCMRewardController.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/State.h"
#include "game/quests/AchievementController.h"

using namespace engine;

namespace {

void readWornMedal(const Dictionary* params) { params->readIfPresent("medal", state().medalId); }

}  // namespace

void AchieveGetCommand::handleSuccess(Dictionary* params) { achievements().endGetData(params->array("list")); }

/// Has whoever opens the list next ask again: what is known may be out of date.
void AchieveGetCommand::handleFailure() { achievements().isDataLoaded = false; }

void MedalInitCommand::handleSuccess(Dictionary* params) {
    // A reply without the list leaves the medals known so far as they are.
    if (auto* medals = params->as<Array>("medal")) achievements().initMedalInfo(medals);
}

void AchieveGetRewardCommand::handleSuccess(Dictionary* params) {
    auto* rewards = params->array("reward");
    rewardFlights().flyToolReward(rewardFlights().getFlyArr(rewards));
    giveAndTell(rewards);
    readWornMedal(params);
    // The id is the one the constructor put into the request. "next" may be missing:
    // `updateAchievement` then changes nothing.
    achievements().endGetReward(getData()->text("id"), params->as<Dictionary>("next"));
}

// A refusal may name the worn medal too; when it does not, the state keeps its value.
void AchieveGetRewardCommand::handleRefusal(Dictionary* params) { readWornMedal(params); }
