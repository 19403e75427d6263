/*
 * Supplies the player's one instance of this controller, while its three operations for reading,
 * picking and flying rewards all end in a call to notBuilt.
 */
#include "game/events/GCMRewardController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

GCMRewardController* GCMRewardController::getInstance() { return PlayerObjects::get<GCMRewardController>(); }

void GCMRewardController::initGCMRewardData(const engine::Dictionary*) { notBuilt("know which rewards wait for the player"); }
engine::Array* GCMRewardController::getFlyArr(const engine::Array*) const { return notBuilt("pick the rewards that fly"); }
void GCMRewardController::flyToolReward(const engine::Array*) { notBuilt("let items fly into the bag"); }
