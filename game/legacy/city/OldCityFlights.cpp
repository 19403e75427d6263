/*
 * Sends pictures from buildings to the HUD and applies a harvest skill that is waiting to be
 * shown. Most flights start by finding the building by its key and end quietly if it isn't there.
 * Its centre is then converted from the map to the window, because the HUD doesn't move with the
 * map. A harvest is tried both when the skill is used and shortly after the city opens.
 */
#include "game/legacy/city/OldCityFlights.h"

#include "engine/draw/Particles.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/base/WindowSize.h"
#include "game/buildings/FunBuildController.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/city/OldCityCamera.h"
#include "game/legacy/city/OldCityGuide.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/legacy/ImperialScene.h"
#include "game/legacy/News.h"
#include "game/legacy/streets/FlyCell.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/research/News.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/Sprites.h"

using namespace engine;

namespace {

struct FlyingYield {
    int buildingType, resource;
    const char* picture;
    Vec2 counter;  // from the window's upper left corner
};

/// What a building yields; or the resource that `mode` names, which a refund brings from buildings of all kinds.
FlyingYield yieldOf(int buildingType, int mode) {
    constexpr FlyingYield yields[] = {{BuildingType::Food, Resource::Food, "Food", {200, -60}},
                                      {BuildingType::Wood, Resource::Wood, "Wood", {90, -40}},
                                      {BuildingType::Iron, Resource::Iron, "Iron", {320, -40}},
                                      {BuildingType::Stone, Resource::Stone, "Stone", {430, -40}}};
    // A negative mode looks for the building's own type. Otherwise the mode is a resource: with
    // Resource::Wood even a hospital sends wood to the wood counter.
    for (auto& yield : yields)
        if (mode < 0 ? yield.buildingType == buildingType : yield.resource == mode) return yield;
    // Buildings outside the table still get a flight, with the food picture and the window's upper
    // left corner as its goal.
    return {0, 0, "Food", {}};
}

}  // namespace

OldCityFlights::OldCityFlights(ImperialScene& scene) : OldCityPart(scene) {
    observe(this, News::harvestSkillUsed, [this] { showHarvestEffect(); });
    observe(this, News::researchPowerGained,
            [this] { flyBall(city().getMaxLvBuildByType(BuildingType::Research), GainComets::MorePower); });
}

// Catches a harvest that was started before this scene could hear of it, once the city has had a
// moment to appear.
void OldCityFlights::onEnter() { after(0.45f, &OldCityFlights::showHarvestEffect); }

Vec2 OldCityFlights::centreInWindow(const Node* building) const { return m_scene.onGetSceenPt(pointOn(building, 0.5f)); }

void OldCityFlights::onFlyOutPut(int key, int amount, int mode) {
    auto* building = m_scene.places().building(key);
    if (!building) return;
    // Collecting is what the tutorial's hand asks for, so the first yield ends its tour early.
    if (m_scene.guide().isPointing()) m_scene.guide().stopArrowClick();
    if (mode == MapEffects::ShowsStore) building->onFlyOutPut();
    if (mode == MapEffects::ShowsAmount) building->onFlyOutPutByValue(amount);

    auto yield = yieldOf(FunBuildController::typeOfKey(key), mode);
    // The window's y runs upwards, so the negative offsets lead down from the top edge. On a phone
    // with a window 1280 high, wood flies to (90, 1240); on a tablet both offsets grow 2.4 times.
    Vec2 counter = Vec2{0, windowSize().height} + yield.counter * phoneOrTablet(1, 2.4f);
    FlyCell::flyYield(centreInWindow(building), counter, yield.resource, yield.picture, amount);
}

void OldCityFlights::flyBall(int key, GainComets::Occasion occasion) {
    auto* node = m_scene.places().building(key);
    auto* record = city().find(key);
    // The node gives the starting point and the record the building's data. Either may be missing,
    // for instance when no research building stands yet.
    if (node && record) GainComets::sendFrom(*this, centreInWindow(node), *record, occasion);
}

void OldCityFlights::flyOutPut(int key, MapEffects::Piece piece, int direction) {
    // This flight starts in the map's effect layer, so it takes the point on the map and not the
    // one in the window.
    if (auto* building = m_scene.places().building(key))
        MapEffects::throwPiece(*m_map.effectLayer, pointOn(building, 0.5f), building->getContentSize().height, piece, direction);
}

void OldCityFlights::showHarvestEffect(float) {
    auto harvest = MapEffects::takeHarvest();
    // Both callers may come when nothing is waiting, and then neither the camera nor the yields
    // are touched.
    if (!harvest) return;
    m_scene.onMoveToPos(harvest->place, OldCityCamera::Centre, 0.5f, 1, true);
    // The harvest is counted as so many seconds of output. The seconds arrive as text, so they are
    // turned into a number here and passed on unchanged in the message.
    city().addOutPut(float(integerOf(harvest->seconds)));
    post(News::skillHarvested, boxed(harvest->seconds));
}
