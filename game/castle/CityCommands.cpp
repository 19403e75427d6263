/*
 * Handles the replies to two commands: one brings the game up to date after militia is collected,
 * the other accepts only replies about its own city.
 */
#include "game/castle/CityCommands.h"

#include "game/base/News.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/models/News.h"
#include "game/troops/MilitiaCall.h"

void HavestMilitiaManCommand::handleSuccess(engine::Dictionary* params) {
    MilitiaCall::read(params);
    if (auto* rewards = params->as<engine::Array>("reward")) rewardFlights().retReward2(rewards, true);
    post(News::resourcesChanged);
    MilitiaCall::announce();
}

// A reply for another city returns false before the base class sees it.
bool UnlockHiddenCityCommand::handleRecieve(engine::Dictionary* reply) {
    return reply->dictionary("params")->integer("cityId") == m_cityId && CommandBase::handleRecieve(reply);
}
