#include "game/legacy/city/OldCityCamera.h"

#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/city/OldCityGuide.h"
#include "game/legacy/ImperialScene.h"
#include "engine/system/KeyValueStore.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/base/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/events/PortActController.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/models/BuildingInfo.h"
#include "game/models/GlobalData.h"
#include "game/quests/tutorial/GuideController.h"

using namespace engine;

namespace {

/// What outlasts a visit.
struct OldCityVisits : Object {
    bool hasMadeFirstMove = false;
};

Size window() { return Director::shared().getWinSize(); }
Vec2 windowPoint(float x, float y) { return {window().width * x, window().height * y}; }
Vec2 truncated(Vec2 point) { return {std::trunc(point.x), std::trunc(point.y)}; }
float overviewZoom() { return phoneOrTablet(0.8f, 1.2f); }

Vec2 pointOfAnchor(int anchor) {
    if (anchor == OldCityCamera::Centre || anchor == OldCityCamera::CentreAtSameZoom) return windowPoint(0.5f, 0.5f);
    return windowPoint(0.31f, anchor == OldCityCamera::BesideList ? 0.63f : 0.55f);
}

bool isNewPlayer() {
    auto& player = GlobalData::shared()->playerInfo;
    return player.level == 1 && player.exp == 0;
}

bool looksAtPort() {
    return PortActController::getInstance()->isCanRwd() && !GuideController::share()->isInTutorial() && !isNewPlayer();
}

float zoomOnType(int type, bool close) {
    if (type == BuildingType::Main) return overviewZoom();
    if (!close) return 1;
    if (type != BuildingType::InfantryCamp && type != BuildingType::CavalryCamp) return 1.3f;
    return phoneOrTablet(CCCommonUtils::isAdriodPad() ? 0.75f : 1, 1.2f);
}

/// The first type that is lower than the castle's "guard" advises for its level: "level,id;id|level,…". 0 for none.
int typeBehindCastle() {
    auto* buildings = FunBuildController::getInstance();
    for (auto& row : CCCommonUtils::splitString(itemFor("400000")->text("guard"), "|")) {
        auto parts = CCCommonUtils::splitString(row, ",");
        if (parts.size() != 2 || integerOf(parts[0]) != buildings->getMainCityLv()) continue;
        for (auto& text : CCCommonUtils::splitString(parts[1], ";")) {
            int id = int(integerOf(text)), type = id - id % 1000, level = buildings->getMaxLvByType(type);
            if (level >= 0 && level < id % 1000) return type;
        }
    }
    return 0;
}

}  // namespace

OldCityCamera::OldCityCamera(ImperialScene& scene) : OldCityPart(scene) {
    m_viewport->setViewPortTarget(&m_map);
    m_viewport->setSceneSize(OldCityMap::width, OldCityMap::height);
    m_viewport->setWorldBound({0, 250, OldCityMap::width, OldCityMap::height});
    addChild(m_viewport);
    setZoomLimits();
    m_savedScale = phoneOrTablet(0.82f, 1.2f);
    m_map.setScale(m_savedScale);
    takeStartPosition();

    observe(this, "msg_main_scence_savePos", &OldCityCamera::onSaveCurPos);
    observe(this, "msg_main_scence_goback", &OldCityCamera::onGoBackOldPos);
    observe(this, "msg_stop_city_move", [this] { m_map.stopAllActions(); });
    observe(this, "msg_move_to_position", [this](Dictionary& move) {
        onMoveToPos({float(move.number("x")), float(move.number("y"))}, Centre, float(move.number("time")),
                    float(move.number("scale")), true);
    });
}

void OldCityCamera::setZoomLimits() {
    bool isPad = CCCommonUtils::isAdriodPad();
    m_viewport->setZoomLimitationMin(phoneOrTablet(isPad ? 0.6f : m_viewport->getMinZoom(), 1));
    m_viewport->setZoomLimitationMax(phoneOrTablet(isPad ? 1.5f : 1.95f, 1.8f));
}

void OldCityCamera::takeStartPosition() {
    auto& saved = FunBuildController::getInstance()->camera;
    auto stage = KeyValueStore::shared().text("Guide_Fake");
    if (isNewPlayer() && (stage.empty() || stage == "start_1")) return onMoveToPos({480, 1560}, Centre, 0, 1.2f, true);

    Vec2 position{-1050, window().height - 2040};
    if (looksAtPort()) position.x = -1547;
    else if (saved.x != CityCamera::nowhere && !isNewPlayer()) position = {float(saved.x), float(saved.y)};
    m_viewport->updatePosition(position, false, 1, true);
}

void OldCityCamera::makeFirstMove() {
    bool isFirst = !std::exchange(PlayerObjects::get<OldCityVisits>()->hasMadeFirstMove, true);
    if (looksAtPort()) onMoveToPos({2530, 1430}, Centre, 0, overviewZoom(), true);
    else if (isFirst) onMoveToPos({1010, 1256}, Centre, 0.35f, overviewZoom(), true);
}

void OldCityCamera::handOver() const {
    FunBuildController::getInstance()->camera = {m_map.getScale(), int(m_map.getPositionX()), int(m_map.getPositionY())};
}

void OldCityCamera::onMoveToPos(Vec2 point, int anchor, float duration, float zoom, bool bounded) {
    if (anchor == CentreAtSameZoom) {
        zoom = m_map.getScale();
        bounded |= point.y >= 1000;
    }
    if (m_guideZoom) zoom = overviewZoom();
    glideLocked(positionFor(point, pointOfAnchor(anchor), zoom), zoom, duration, bounded);
}

void OldCityCamera::onMoveToPosDir(Vec2 point, Vec2 inWindow, float duration, bool bounded) {
    if (!m_locked) glideLocked(positionFor(point, inWindow, m_map.getScale()), m_map.getScale(), duration, bounded);
}

void OldCityCamera::onMoveToBuildAndOpen(int key, int anchor, float duration, bool bounded) {
    auto* node = m_scene.places().find(key);
    if (!node) return;
    int type = FunBuildController::typeOfKey(key);
    bool isLarge = type == BuildingType::Main || type == BuildingType::Wall || type == BuildingType::Watchtower;
    onMoveToPos(pointOn(node, phoneOrTablet(0.5f, 1)), anchor, duration,
                isLarge ? phoneOrTablet(0.8f, 1.5f) : phoneOrTablet(1.3f, 2.4f), bounded);
}

void OldCityCamera::onMoveToBuild(int typeOrPlace, bool close) {
    constexpr int lastPlace = 57;
    auto& places = m_scene.places();
    auto* node = typeOrPlace <= lastPlace ? places.at(typeOrPlace) : places.highestOf(typeOrPlace);
    m_posSaved = false;
    if (!node) return;
    float zoom = zoomOnType(typeOrPlace, close);
    glide(positionFor(pointOn(node, 0.5f), pointOfAnchor(Centre), zoom), zoom, 1, true);
    node->playShadow();
}

void OldCityCamera::showAttention() {
    int pending = std::exchange(pendingFocusType, -1);
    if (!KeyValueStore::shared().text("guideStep").empty()) return;
    if (pending != -1) return onMoveToBuild(pending, false);
    for (auto& [key, building] : GlobalData::shared()->imperialInfo)
        if (building.state == BuildingState::Constructing || building.state == BuildingState::Upgrading)
            return onMoveToBuild(building.type, false);

    int type = typeBehindCastle();
    if (!m_scene.places().highestOf(type)) return;
    m_viewport->applyZoom(1);
    onMoveToBuild(type, false);
    schedule(&OldCityCamera::showAttention1, 0.01f, UINT32_MAX, 1.05f);
}

void OldCityCamera::showAttention1(float) {
    if (m_map.getScale() > 1.35f) return unschedule(&OldCityCamera::showAttention1);
    m_viewport->setWSZoomCenter(pointOfAnchor(Centre));
    m_viewport->setNSZoomCenter(m_viewport->getCurrentCenterGridPoint());
    m_viewport->applyZoom(m_map.getScale() + 0.04f);
}

Vec2 OldCityCamera::positionFor(Vec2 point, Vec2 inWindow, float zoom) const {
    Vec2 pivot{OldCityMap::width * m_map.getAnchorPoint().x, OldCityMap::height * m_map.getAnchorPoint().y};
    return truncated(inWindow - truncated(point) * zoom - pivot * (1 - zoom));
}

void OldCityCamera::glide(Vec2 position, float zoom, float duration, bool bounded) {
    float before = m_map.getScale();
    m_map.setScale(zoom);
    m_viewport->updatePosition(position, duration > 0, duration, bounded);
    if (duration <= 0 || zoom == before) return;
    m_map.setScale(before);
    m_map.runAction(actions::scaleTo(duration, zoom));
}

void OldCityCamera::glideLocked(Vec2 position, float zoom, float duration, bool bounded) {
    if (duration > 0) {
        if (m_locked) return;
        setLocked(true);
        after(duration + 0.1f, &OldCityCamera::onEnableMoveScence);
    }
    glide(position, zoom, duration, bounded);
}

void OldCityCamera::setLocked(bool locked) {
    m_locked = locked;
    m_viewport->setTouchesOff(locked);
}

void OldCityCamera::setPxPy(Vec2 position) {
    m_savedPosition = position;
    m_savedScale = overviewZoom();
}

void OldCityCamera::takeSavedZoom() { glide(m_map.getPosition(), m_savedScale, 0, true); }

void OldCityCamera::onSaveCurPos() {
    m_posSaved = true;
    m_savedScale = m_map.getScale();
    m_savedPosition = m_map.getPosition();
}

void OldCityCamera::onGoBackOldPos() {
    m_scene.onResetLastBuildId();
    if (!std::exchange(m_posSaved, false) || m_scene.guide().keepsView()) return;
    setLocked(false);
    glideLocked(m_savedPosition, m_savedScale, 0.15f, true);
}
