#include "game/buildings/DragonBuildingController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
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

int DragonBuildingController::getMaxLvBuildByType(int type) const {
    int key = 0, level = -1;
    for (auto& [candidate, building] : GlobalData::shared()->dragonBuildings)
        if (building.type == type && building.level > level) std::tie(key, level) = std::pair(candidate, building.level);
    return key;
}

void DragonBuildingController::pushBuildQueue(const Dictionary* building) {
    int key = getBuildKey(building->integer("itemId"), building->integer("pos"));
    GlobalData::shared()->dragonBuildingsInSetUp[key].SetInfoFromServer(building);
}

bool DragonBuildingController::costCD(int, std::string_view, int64_t) { return notBuilt("speed up work where the dragons live"); }
void DragonBuildingController::endOpenFunBuild(const Dictionary*, GoldMode) { notBuilt("construct a dragons' building"); }
void DragonBuildingController::endUpFunBuild(const Dictionary*, GoldMode) { notBuilt("upgrade a dragons' building"); }
void DragonBuildingController::endGetFunBuildProduct(const Dictionary*) { notBuilt("collect the dragons' food or gold"); }
void DragonBuildingController::endPlantFood(const Dictionary*) { notBuilt("plant the dragons' food"); }
void DragonBuildingController::cancelBuildState(int) { notBuilt("call off work where the dragons live"); }
void DragonBuildingController::retDataFromServer(const Dictionary*) { notBuilt("know the dragons' buildings"); }
