/*
 * Chooses the position and zoom of the old city's map and leaves the moving itself to the base
 * camera. On creation it sets the bounds and limits, then takes a start position from the
 * tutorial, the port, the last visit or a default, in that order. Later requests turn a key, a
 * place or a type into a node and look at a point on it. On leaving, the view is stored for the
 * next visit.
 */
#include "game/legacy/city/OldCityCamera.h"

#include "game/base/DeviceStore.h"
#include "game/base/PlayerObjects.h"
#include "game/base/WindowSize.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Newcomer.h"
#include "game/events/PortActController.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/city/OldCityGuide.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/legacy/ImperialScene.h"
#include "game/legacy/News.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"

using namespace engine;

namespace {

/// What outlasts a visit.
struct OldCityVisits : Object {
    // Kept among the player's objects and not in the camera, which is made anew with each scene.
    bool hasMadeFirstMove = false;
};

float overviewZoom() { return phoneOrTablet(0.8f, 1.2f); }

bool looksAtPort() { return port().isCanRwd() && !GuideController::share()->isInTutorial() && !isNewcomer(); }

// The castle always gets the wide view. Without a close look the others get 1, and with it
// infantry and cavalry camps stay further out than the rest.
float zoomOnType(int type, bool close) {
    if (type == BuildingType::Main) return overviewZoom();
    if (!close) return 1;
    if (type != BuildingType::InfantryCamp && type != BuildingType::CavalryCamp) return 1.3f;
    return phoneOrTablet(CCCommonUtils::isAdriodPad() ? 0.75f : 1, 1.2f);
}

int typeBehindCastle() {
    return typeBehind(BuildingType::Main, city().getMainCityLv(), [](int type) { return city().getMaxLvByType(type); });
}

}  // namespace

OldCityCamera::OldCityCamera(ImperialScene& scene) : MapCamera(scene.map()), m_scene(scene), m_map(scene.map()) {
    // Bounds and limits come first, as the scale and position set afterwards are meant to lie
    // within them.
    viewport().setWorldBound({0, 250, OldCityMap::width, OldCityMap::height});
    setZoomLimits();
    m_savedScale = phoneOrTablet(0.82f, 1.2f);
    m_map.setScale(m_savedScale);
    takeStartPosition();

    observe(this, News::cameraMustRest, [this] { m_map.stopAllActions(); });
}

void OldCityCamera::setZoomLimits() {
    bool isPad = CCCommonUtils::isAdriodPad();
    viewport().setZoomLimitationMin(phoneOrTablet(isPad ? 0.6f : viewport().getMinZoom(), 1));
    viewport().setZoomLimitationMax(phoneOrTablet(isPad ? 1.5f : 1.95f, 1.8f));
}

void OldCityCamera::takeStartPosition() {
    auto& saved = city().camera;
    auto stage = deviceStore().text("Guide_Fake");
    // Only a newcomer at the very start of the tutorial is taken to this spot; at any later stage
    // he gets the default position below.
    if (isNewcomer() && (stage.empty() || stage == "start_1")) return onMoveToPos({480, 1560}, Centre, 0, 1.2f, true);

    // The map's own offset, not the point looked at, hence the negative numbers. In a window 1280
    // high, y is 1280 - 2040 = -760.
    Vec2 position{-1050, windowSize().height - 2040};
    // A waiting port reward outranks the saved view and changes only x.
    if (looksAtPort()) position.x = -1547;
    else if (saved.x != CityCamera::nowhere && !isNewcomer()) position = {float(saved.x), float(saved.y)};
    viewport().updatePosition(position, false, 1, true);
}

void OldCityCamera::makeFirstMove() {
    // The flag is set even when the port is shown, so the glide isn't made up for at a later
    // visit.
    bool isFirst = !std::exchange(PlayerObjects::get<OldCityVisits>()->hasMadeFirstMove, true);
    if (looksAtPort()) onMoveToPos({2530, 1430}, Centre, 0, overviewZoom(), true);
    else if (isFirst) onMoveToPos({1010, 1256}, Centre, 0.35f, overviewZoom(), true);
}

// Positions are cut to whole numbers. The scale is stored too, but the start position doesn't read
// it.
void OldCityCamera::handOver() const { city().camera = {m_map.getScale(), int(m_map.getPositionX()), int(m_map.getPositionY())}; }

void OldCityCamera::onMoveToBuildAndOpen(int key, Anchor anchor, float duration, bool bounded) {
    auto* node = m_scene.places().find(key);
    if (!node) return;
    int type = FunBuildController::typeOfKey(key);
    // These three are big, so they are seen from further away.
    bool isLarge = type == BuildingType::Main || type == BuildingType::Wall || type == BuildingType::Watchtower;
    onMoveToPos(pointOn(node, phoneOrTablet(0.5f, 1)), anchor, duration,
                isLarge ? phoneOrTablet(0.8f, 1.5f) : phoneOrTablet(1.3f, 2.4f), bounded);
}

void OldCityCamera::onMoveToBuild(int typeOrPlace, bool close) {
    auto& places = m_scene.places();
    // One number serves for both: up to the last place it names a place, above that a building
    // type.
    auto* node = typeOrPlace <= OldCityPlaces::lastPlace ? places.at(typeOrPlace) : places.highestOf(typeOrPlace);
    if (!node) return;
    centre(pointOn(node, 0.5f), zoomOnType(typeOrPlace, close));
    node->playShadow();
}

void OldCityCamera::showAttention() {
    // Taken and cleared at once, so a pending type is dropped even if the tutorial stops the
    // method at the next line.
    int pending = std::exchange(pendingFocusType, -1);
    if (!deviceStore().text("guideStep").empty()) return;
    if (pending != -1) return onMoveToBuild(pending, false);
    // The first building under work in the order of the map wins, whether it is new or being
    // raised.
    for (auto& [key, building] : state().imperialInfo)
        if (building.state == BuildingState::Constructing || building.state == BuildingState::Upgrading)
            return onMoveToBuild(building.type, false);

    int type = typeBehindCastle();
    // Checked before the zoom changes, because the move below does nothing without a building and
    // would leave only the zoom.
    if (!m_scene.places().highestOf(type)) return;
    viewport().applyZoom(1);
    onMoveToBuild(type, false);
    zoomInLater();
}

// Zero lifts the forced zoom.
void OldCityCamera::setGuideZoom(bool on) { forceZoom(on ? overviewZoom() : 0); }

bool OldCityCamera::keepsView() const { return m_scene.guide().keepsView(); }

void OldCityCamera::onGoBackOldPos() {
    MapCamera::onGoBackOldPos();
    m_scene.onResetLastBuildId();
}

// Only stores the view to go back to; the map doesn't move here.
void OldCityCamera::setPxPy(Vec2 position) {
    m_savedPosition = position;
    m_savedScale = overviewZoom();
}
