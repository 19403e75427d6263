#include "game/castle/CityCommands.h"

#include "game/base/News.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/troops/MilitiaCall.h"
#include "game/world/WorldController.h"

void HavestMilitiaManCommand::handleSuccess(engine::Dictionary* params) {
    if (params->readIfPresent("militia_man", world().militiaMan)) AdvancePayment::takeAgain(Resource::Militia);
    params->readIfPresent("kitchenMilitiaMan", world().kitchenMilitia);
    params->readIfPresent("lastMilitiaManTime", world().lastMilitiaTime);
    if (auto* rewards = params->as<engine::Array>("reward")) rewardFlights().retReward2(rewards, true);
    post("city_resources_update");
    MilitiaCall::announce();
}

bool UnlockHiddenCityCommand::handleRecieve(engine::Dictionary* reply) {
    return reply->dictionary("params")->integer("cityId") == m_cityId && CommandBase::handleRecieve(reply);
}
