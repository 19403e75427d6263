/*
 * Compares the buildings on the map with their records and corrects what differs. followBuildings
 * first clears places whose record is gone, then passes each record that belongs on the map to
 * show. There a missing building is placed, a changed level goes through renew, and the timer and
 * icons are refreshed in the end. Work newly begun also selects its building, through
 * beginConstruction.
 */
#include "game/legacy/city/OldCityWork.h"

#include "game/app/SceneController.h"
#include "game/buildings/FunBuildController.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/legacy/city/OldCitySpecials.h"
#include "game/legacy/ImperialScene.h"
#include "game/legacy/streets/WallBuild.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"

using namespace engine;

namespace {

// Falls below zero once the end time has passed while the record still says that work goes on.
int secondsLeft(const FunBuildInfo& building) { return int(building.workEndTime - gameTime()); }

bool isAtWork(const FunBuildInfo& building) {
    using namespace BuildingState;
    constexpr int states[] = {ConstructionRequested, Constructing, Upgrading, Demolishing};
    return std::ranges::count(states, building.state) > 0;
}

// Producers are judged by their idle state alone; the list of types matters only for the others,
// which must be usable too.
bool hasBubble(const FunBuildInfo& building) {
    using namespace BuildingType;
    constexpr int types[] = {Main,        Hospital,    Research,  Forts,       AllianceHall, InfantryCamp,
                             CavalryCamp, ArcheryCamp, SiegeCamp, WishingPool, Forge,        MaterialWorkshop};
    if (building.isProducer()) return building.state == BuildingState::Idle;
    return building.isUsable() && std::ranges::count(types, building.type) > 0;
}

}  // namespace

// A building needs a positive key, a state that is set and a position below placeCount; villages
// are left out.
bool OldCityWork::standsOnMap(int key, const FunBuildInfo& building) {
    bool hasPlace = FunBuildController::posOfKey(key) < placeCount && !building.isVillage();
    return key > 0 && building.state != BuildingState::Unset && hasPlace;
}

void OldCityWork::followBuildings() {
    auto& buildings = state().imperialInfo;
    // Walks a copy, because showTile may change the map of shown buildings during the loop.
    for (auto& [key, shown] : std::map(m_scene.places().buildsByKey()))
        if (!buildings.contains(key)) m_scene.places().showTile(FunBuildController::posOfKey(key));
    std::vector<int> keys;  // what is shown tells observers, who may change the records
    for (auto& [key, building] : buildings)
        if (standsOnMap(key, building)) keys.push_back(key);
    // Asks for the record again, since showing an earlier building may have led an observer to
    // erase it.
    for (int key : keys)
        if (buildings.contains(key)) show(key, buildings.at(key));
}

void OldCityWork::beginConstruction(int key, const FunBuildInfo& building) {
    auto* node = m_scene.places().showBuilding(key);
    // The old selection is dropped before the new building is clicked from code, so the click does
    // not meet a remembered place.
    m_scene.onResetLastBuildId();
    node->onSetClickType();
    node->onClickThis();
    if (building.pos <= 16) m_scene.places().checkTileGlow();
}

/// Shows a building as its record has it. That work is over shows in the level: the controller ends it in its own time.
void OldCityWork::show(int key, const FunBuildInfo& building) {
    auto& places = m_scene.places();
    if (!places.building(key)) {
        if (isAtWork(building)) beginConstruction(key, building);
        else places.showBuilding(key);
    } else if (int shown = places.buildsByKey().at(key).level; shown != building.level) {
        // With level 4 shown and 5 in the record, the building has grown; with 5 shown and 4 in
        // the record, it is set back without the closing effect.
        renew(key, building.level > shown);
    } else if (building.type == BuildingType::Main && scenes().getMaincityCustom()) {
        // Redraws the castle once per request, as the flag is cleared right after. If the level
        // changed in the same pass, the branch above runs instead and the flag waits for the next
        // call.
        places.showBuilding(key);
        scenes().setMaincityCustom(false);
    }

    // Looked up only now, because the branches above may have put another node in this place.
    auto* node = places.building(key);
    node->setTime(isAtWork(building) ? secondsLeft(building) : 0, false);
    if (building.state == BuildingState::Idle) node->onUpdateUpIcon();
    if (hasBubble(building)) node->canShowState();
    if (building.isProducer()) node->checkIncreasedStatus();
}

/// Shows a building's new level. It is a lower one when the server has refused what was shown ahead.
void OldCityWork::renew(int key, bool hasGrown) {
    logDebug("ImperialScene::onUpgradeNewBuild");
    auto* node = m_scene.places().showBuilding(key);
    node->setTime(0, true);
    if (hasGrown) node->onPlayUpEnd(false);
    // The wall's visible body belongs to the specials, so showBuilding alone would leave its old
    // look standing, whether the level rose or fell.
    if (key == WallBuild::buildingKey) m_scene.specials().buildWall();
}
