/*
 * Hands out the one shared controller for rewards, made at the first call of getInstance and kept
 * until the program ends.
 */
#include "game/items/GCMRewardController.h"

#include "game/app/NotBuilt.h"

using namespace engine;

GCMRewardController* GCMRewardController::getInstance() {
    static GCMRewardController controller;
    return &controller;
}

Array* GCMRewardController::getFlyArr(const Array*) const { return notBuilt("pick the rewards that fly"); }
void GCMRewardController::flyToolReward(const Array*) { notBuilt("let items fly into the bag"); }
