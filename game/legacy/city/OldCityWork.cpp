#include "game/legacy/city/OldCityWork.h"

#include "game/app/Controllers.h"
#include "game/app/SceneController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/legacy/city/OldCitySpecials.h"
#include "game/legacy/ImperialScene.h"
#include "game/legacy/streets/WallBuild.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/GlobalData.h"

using namespace engine;

namespace {

int secondsLeft(const FunBuildInfo& building) { return int(building.workEndTime - double(GlobalData::shared()->getWorldTime())); }

/// What a state becomes when its time is over; itself where no work runs.
int stateAfterWork(int state) {
    switch (state) {
        case BuildingState::ConstructionRequested:
        case BuildingState::Constructing: return BuildingState::ConstructionDone;
        case BuildingState::Upgrading: return BuildingState::UpgradeDone;
        case BuildingState::Demolishing: return BuildingState::DemolitionDone;
        default: return state;
    }
}

bool isAtWork(const FunBuildInfo& building) { return stateAfterWork(building.state) != building.state; }

bool hasField(int type) {
    using namespace BuildingType;
    return type == Stone || type == Iron || type == Food || type == Wood;
}

bool hasBubble(const FunBuildInfo& building) {
    using namespace BuildingType;
    constexpr int types[] = {Main,        Hospital,    Research,  Forts,       AllianceHall, InfantryCamp,
                             CavalryCamp, ArcheryCamp, SiegeCamp, WishingPool, Forge,        MaterialWorkshop};
    if (hasField(building.type)) return building.state == BuildingState::Idle;
    return building.isUsable() && std::ranges::count(types, building.type) > 0;
}

}  // namespace

bool OldCityWork::standsOnMap(int key, const FunBuildInfo& building) {
    return key > 0 && building.state != BuildingState::Unset && FunBuildController::posOfKey(key) < OldCityMap::placeCount;
}

void OldCityWork::followBuildings() {
    auto& buildings = GlobalData::shared()->imperialInfo;
    std::vector<int> keys;  // finished work tells observers, who may change the records
    for (auto& [key, building] : buildings)
        if (standsOnMap(key, building)) keys.push_back(key);

    for (int key : keys)
        if (buildings.contains(key) && !advance(key, buildings.at(key))) buildings.erase(key);
    for (auto& [key, shown] : std::map(m_scene.places().buildsByKey()))
        if (!buildings.contains(key)) m_scene.places().showTile(FunBuildController::posOfKey(key));
    for (int key : keys)
        if (buildings.contains(key)) show(key, buildings.at(key));
}

bool OldCityWork::advance(int key, FunBuildInfo& building) {
    bool endedByClock = isAtWork(building) && secondsLeft(building) <= 0;
    if (endedByClock) building.state = stateAfterWork(building.state);
    switch (building.state) {
        case BuildingState::ConstructionRequested: beginConstruction(key, building); break;
        case BuildingState::ConstructionDone: complete(key, true, endedByClock); break;
        case BuildingState::UpgradeDone: complete(key, false, endedByClock); break;
        case BuildingState::ConstructionError:
        case BuildingState::ConstructionCancelled: return false;
        case BuildingState::UpgradeError:
        case BuildingState::Cancelled:
            building.state = BuildingState::Idle;
            if (auto* node = m_scene.places().building(key)) node->setTime(0, true);
            break;
        case BuildingState::DemolitionDone:
            if (city().completeDestroy(key)) {
                city().startFinish(key);
                return false;
            }
            city().clearUpBuildingInfo(key);
            break;
        default: break;
    }
    return true;
}

void OldCityWork::beginConstruction(int key, FunBuildInfo& building) {
    building.state = BuildingState::Constructing;
    auto* node = m_scene.places().showBuilding(key);
    m_scene.onResetLastBuildId();
    node->onSetClickType();
    node->onClickThis();
    if (building.pos <= 16) m_scene.places().checkTileGlow();
}

void OldCityWork::complete(int key, bool isNew, bool endedByClock) {
    if (!city().completeUpOrCreate(key, isNew)) return;
    if (endedByClock) return city().startFinish(key);
    auto* queues = QueueController::getInstance();
    queues->startFinishQueue(queues->getQueueQidByKey(std::to_string(key)), false);
    city().clearUpBuildingInfo(key);
}

/// Goes by the level, for the queues may have finished the work before the city has seen it end.
void OldCityWork::show(int key, const FunBuildInfo& building) {
    auto& places = m_scene.places();
    if (!places.building(key)) {
        places.showBuilding(key);
    } else if (places.buildsByKey().at(key).level != building.level) {
        renew(key);
    } else if (building.type == BuildingType::Main && SceneController::getInstance()->getMaincityCustom()) {
        places.showBuilding(key);
        SceneController::getInstance()->setMaincityCustom(false);
    }

    auto* node = places.building(key);
    if (isAtWork(building)) node->setTime(secondsLeft(building), false);
    if (building.state == BuildingState::Idle) node->onUpdateUpIcon();
    if (hasBubble(building)) node->canShowState();
    if (hasField(building.type)) node->checkIncreasedStatus();
}

void OldCityWork::renew(int key) {
    logDebug("ImperialScene::onUpgradeNewBuild");
    auto* node = m_scene.places().showBuilding(key);
    node->setTime(0, true);
    node->onPlayUpEnd(false);
    if (key == WallBuild::buildingKey) m_scene.specials().buildWall();
}
