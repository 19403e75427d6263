#include "game/events/PortActController.h"

#include "game/base/CCDevice.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/LocalController.h"
#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/base/Strings.h"
#include "game/common/PushSettings.h"
#include "game/items/RewardController.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/GlobalData.h"

using namespace engine;

PortActController* PortActController::getInstance() { return PlayerObjects::get<PortActController>(); }

void PortActController::parseTimeDiv(const engine::Dictionary*) { notBuilt("know what time spent in the game brings"); }
void PortActController::initNewPlayerDailyRwdData(const engine::Dictionary*) {
    notBuilt("know the rewards of a new player's days");
}
void PortActController::endGetExchangeData(const Dictionary*, int) { notBuilt("know what time can be exchanged for"); }
void PortActController::endExchange(const Dictionary*) { notBuilt("give what time was exchanged for"); }
void PortActController::endGetDailyRwdData(const Dictionary*) { notBuilt("know the calendar of signing in"); }
void PortActController::endGetCheckInRwd(const Dictionary*, bool) { notBuilt("give the reward for signing in"); }
void PortActController::endGetNewPlayerRD(const Dictionary*) { notBuilt("give the reward of a new player's day"); }
void PortActController::correctOnlineTime(const Dictionary*) { notBuilt("correct the time spent in the game"); }
void PortActController::postCheckInEnd(bool) { notBuilt("tell that signing in has ended"); }
bool PortActController::isCanRwd() const { return notBuilt("know whether the port's reward is ready"); }

void PortActController::takeCargo(const Dictionary* cargo) {
    readPresent(cargo, {{"rewardTime", seconds(cargoTime)}, {"rewardInfo", cargoRewardInfo}});
}

void PortActController::endTimeRwd(const Dictionary* params) {
    if (auto* cargo = params->as<Dictionary>("cargo")) {
        takeCargo(cargo);
        addPush();
    }
    if (!params->text("errorCode").empty()) return;
    if (auto* rewards = params->as<Array>("sweepReward")) RewardController::getInstance()->retReward(rewards, true);
    for (auto& object : *params->dictionary("reward")->array("goods")) {
        auto* goods = CCCommonUtils::castDict(object);
        ToolController::getInstance()->addTool(goods->integer("itemId"), goods->integer("count"), goods->text("uuid"));
        ToolController::getInstance()->flyToolReward(goods->integer("itemId"));
    }
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("msg.new.time.rwd.end", params->clone());
}

void PortActController::addPush() const {
    constexpr int rewardNotices = 9;  // their kind among the push settings
    int64_t wait = cargoTime - GlobalData::shared()->getTimeStamp();
    if (!cargoOn || cargoTime <= 0 || wait <= 0) return;
    CCDevice::cancelNotice(noticeId);
    if (CCCommonUtils::isPushNotify(rewardNotices)) CCDevice::pushNotice(noticeId, int(wait), textFor("111090"), "0", "16");
}

void PortActController::flyToolReward(const engine::Array*, bool) { notBuilt("let items fly into the bag"); }
