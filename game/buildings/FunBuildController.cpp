#include "game/buildings/FunBuildController.h"

#include "game/app/PlayerObjects.h"
#include "game/models/GlobalData.h"

#include <algorithm>

using namespace engine;

FunBuildController* FunBuildController::getInstance() { return PlayerObjects::get<FunBuildController>(); }

int FunBuildController::getMainCityLv() const {
    for (auto& [key, building] : GlobalData::shared()->imperialInfo) {
        if (building.type == BuildingType::Main) return building.level;
    }
    return 0;
}

int FunBuildController::getMaxLvByType(int type) const {
    int highest = -1;
    for (auto& [key, building] : GlobalData::shared()->imperialInfo) {
        if (building.type == type && !building.pendingUpdate) highest = std::max(highest, building.level);
    }
    return highest;
}

bool FunBuildController::isExistBuildByTypeLv(int type, int level) const {
    return std::ranges::any_of(GlobalData::shared()->imperialInfo, [&](auto& entry) {
        auto& building = entry.second;
        return !building.pendingUpdate && building.type == type && building.level >= level && building.isUsable();
    });
}

void FunBuildController::pushBuildQueue(const Dictionary* building) {
    int key = getBuildKey(building->integer("itemId"), building->integer("pos"));
    GlobalData::shared()->buildingsInSetUp[key].SetInfoFromServer(building);
}

FunBuildInfo& FunBuildController::initSetUpBuildingInfo(const Dictionary* building) {
    pushBuildQueue(building);
    auto& nextLevel = GlobalData::shared()->buildingsInSetUp[getBuildKey(building->integer("itemId"), building->integer("pos"))];
    nextLevel.workEndTime = 0;
    return nextLevel;
}
