#include "game/quests/AchievementCommands.h"

#include "game/events/GCMRewardController.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/State.h"
#include "game/quests/AchievementController.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

void readWornMedal(const Dictionary* params) { params->readIfPresent("medal", state().medalId); }

}  // namespace

void AchieveGetCommand::handleSuccess(Dictionary* params) {
    AchievementController::getInstance()->endGetData(params->array("list"));
}

void MedalInitCommand::handleSuccess(Dictionary* params) {
    if (auto* medals = params->as<Array>("medal")) AchievementController::getInstance()->initMedalInfo(medals);
}

void AchieveGetRewardCommand::handleSuccess(Dictionary* params) {
    if (auto* rewards = params->array("reward"); !rewards->empty()) {
        auto* flights = GCMRewardController::getInstance();
        flights->flyToolReward(flights->getFlyArr(rewards));
        CCCommonUtils::flyWarning(RewardController::getInstance()->retReward(rewards, true));
    }
    readWornMedal(params);
    AchievementController::getInstance()->endGetReward(getData()->text("id"), params->as<Dictionary>("next"));
}

void AchieveGetRewardCommand::handleRefusal(Dictionary* params) { readWornMedal(params); }
