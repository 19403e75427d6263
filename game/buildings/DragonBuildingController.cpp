#include "game/buildings/DragonBuildingController.h"

#include "game/app/NotBuilt.h"

DragonBuildingController* DragonBuildingController::getInstance() {
    static DragonBuildingController controller;
    return &controller;
}

void DragonBuildingController::pushBuildQueue(const engine::Dictionary*) { notBuilt("keep the next level of a dragon building"); }
