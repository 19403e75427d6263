#include "game/buildings/FunBuildController.h"

#include "game/app/NotBuilt.h"

FunBuildController* FunBuildController::getInstance() {
    static FunBuildController controller;
    return &controller;
}

void FunBuildController::pushBuildQueue(const engine::Dictionary*) { notBuilt("keep the next level of a building"); }
