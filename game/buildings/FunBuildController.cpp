#include "game/buildings/FunBuildController.h"

#include "game/app/NotBuilt.h"
#include "game/models/GlobalData.h"

FunBuildController* FunBuildController::getInstance() {
    static FunBuildController controller;
    return &controller;
}

int FunBuildController::getMainCityLv() const {
    for (auto& [key, building] : GlobalData::shared()->imperialInfo) {
        if (building.type == BuildingType::Main) return building.level;
    }
    return 0;
}

void FunBuildController::pushBuildQueue(const engine::Dictionary*) { notBuilt("keep the next level of a building"); }
