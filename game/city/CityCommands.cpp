/*
 * Takes the militia's numbers from the server's answer and hands on the reward, if there is one.
 */
#include "game/city/CityCommands.h"

#include "game/base/News.h"
#include "game/items/RewardController.h"
#include "game/world/WorldController.h"

void HavestMilitiaManCommand::handleSuccess(engine::Dictionary* params) {
    auto* world = WorldController::getInstance();
    params->readIfPresent("militia_man", world->militiaMan);
    params->readIfPresent("kitchenMilitiaMan", world->kitchenMilitia);
    params->readIfPresent("lastMilitiaManTime", world->lastMilitiaTime);
    if (params->has("reward")) RewardController::getInstance()->retReward(params->array("reward"), true);
    // Comes last, so that listeners find the new numbers already in place.
    post("city_resources_update");
}
