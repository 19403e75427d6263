#include "game/buildings/BuildingTitle.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/BuildingWork.h"
#include "game/models/GlobalData.h"

std::string textOfBuildingLevel(int level) {
    return textFor("102272", CC_ITOA(level)) + (level >= GlobalData::shared()->playerMaxK3 ? " " + textFor("102183") : "");
}

std::string titleOfBuilding(int buildingKey) {
    auto& buildings = BuildingWork::buildingsAround(buildingKey);
    auto found = buildings.find(buildingKey);
    return found == buildings.end() ? "" : textFor(found->second.name) + " " + textOfBuildingLevel(found->second.level);
}
