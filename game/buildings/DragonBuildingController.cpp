#include "game/buildings/DragonBuildingController.h"

#include "game/app/PlayerObjects.h"
#include "game/models/GlobalData.h"

#include <algorithm>

using namespace engine;

DragonBuildingController* DragonBuildingController::getInstance() { return PlayerObjects::get<DragonBuildingController>(); }

bool DragonBuildingController::isExistBuildByTypeLv(int type, int level) const {
    return std::ranges::any_of(GlobalData::shared()->dragonBuildings, [&](auto& entry) {
        auto& building = entry.second;
        return building.type == type && building.level >= level && building.isUsable();
    });
}

void DragonBuildingController::pushBuildQueue(const Dictionary* building) {
    int key = getBuildKey(building->integer("itemId"), building->integer("pos"));
    GlobalData::shared()->dragonBuildingsInSetUp[key].SetInfoFromServer(building);
}
