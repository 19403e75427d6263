#include "game/buildings/BuildingTitle.h"

#include "game/base/LocalController.h"
#include "game/base/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/GlobalData.h"

std::string titleOfBuilding(int buildingKey) {
    auto& building = FunBuildController::getInstance()->getFunbuildById(buildingKey);
    auto title = textFor(building.name) + " " + textFor("102272", CC_ITOA(building.level));
    return building.level >= GlobalData::shared()->playerMaxK3 ? title + " " + textFor("102183") : title;
}
