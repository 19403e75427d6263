// The rewards that came with a notice on the device. The log-in lists them, but nothing in the game claims them.

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/items/News.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/quests/RewardCommands.h"

using namespace engine;

void GCMRewardController::initGCMRewardData(const Dictionary* data) {
    auto* rewards = data->as<Array>("pushActivity");
    if (!rewards) return;
    waitingRewards.clear();
    for (auto* reward : recordsOf(rewards)) waitingRewards.emplace_back(reward);
    post(News::noticeRewardsChanged);
}

void GCMRewardController::sendReward(const std::string& activityId) {
    auto* command = new GCMRewardCommand(activityId);
    if (!waitingRewards.empty()) {
        command->setFailCallback(Callback::create(this, [this, reward = waitingRewards.front()](Object*) {
            waitingRewards.insert(waitingRewards.begin(), reward);
            post(News::noticeRewardsChanged);
        }));
        waitingRewards.erase(waitingRewards.begin());
    }
    post(News::noticeRewardsChanged);
    command->sendAndRelease();
}
