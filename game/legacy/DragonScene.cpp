/*
 * Runs the dragon village as one screen: a map that is panned, zoomed and tapped, its weather, and
 * the tutorial steps played on it. The constructor makes the parts and places the camera; onEnter
 * fills the map and starts a one-second tick and the guide; onExit stores the camera and clears
 * the map. Callers name a building by key, place or type, and m_village turns that into a node,
 * which is tested before use. Touch begin and touch end share m_touchIndex and m_lastClickIndex to
 * tell a first tap from a second.
 */
#include "game/legacy/DragonScene.h"

#include "engine/system/Clock.h"
#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalTime.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/common/Display.h"
#include "game/common/Newcomer.h"
#include "game/hud/UIComponent.h"
#include "game/legacy/dragons/DragonBuildBtnsView.h"
#include "game/legacy/dragons/DragonGround.h"
#include "game/legacy/dragons/DragonViews.h"
#include "game/legacy/dragons/DragonVillage.h"
#include "game/legacy/MapEffects.h"
#include "game/legacy/MapWeather.h"
#include "game/legacy/News.h"
#include "game/legacy/streets/FlyCell.h"
#include "game/lord/News.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/News.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr float overviewZoom = 0.8f;
constexpr Sheet roomSheet = Sheet::city(2);  // the HUD shows the room that the city's builders work on

/// The type of the first building that is put up or raised; 0 for none.
int typeAtWork() {
    // The first match in the container's own order wins.
    for (auto& [key, building] : dragonGround().buildings())
        if (building.state == BuildingState::Constructing || building.state == BuildingState::Upgrading) return building.type;
    return 0;
}

// Levels are those of a type's highest building. A level of 3 is passed on as 3, while 0 becomes
// -1, which keeps an unbuilt type apart from one with a real level.
int typeBehindNest() {
    auto levelOf = [](int type) { return dragonGround().building(dragonBuildings().getMaxLvBuildByType(type)).level; };
    constexpr int adviceForNest = 5020000;
    return typeBehind(adviceForNest, levelOf(DragonBuilding::Nest),
                      [=](int type) { return levelOf(type) > 0 ? levelOf(type) : -1; });
}

}  // namespace

// The village comes first, since the ring, the weather and the camera are attached to it or built
// from it. The ring is a child of the village, so it pans and zooms with the map.
DragonScene::DragonScene() : m_sheets{scenerySheet, buildingSheet, dragonSheet, roomSheet} {
    theGame().setLoadingLog("DragonScene", "init");
    addChild(m_village = make<DragonVillage>());
    m_village->addChild(m_btnsView = DragonBuildBtnsView::create());
    m_btnsView->setVisible(false);
    addChild(m_weather = make<MapWeather>(*m_village, 1));
    addChild(m_pause);
    setUpCamera();

    observe(this, News::cameraMayReturn, &DragonScene::onResetLastBuildId);
    observe(this, News::plannedBuildingDropped, [this] { hideTmpBuild(m_tmpBuildIndex); });
    observe(this, News::guideEnded, &DragonScene::guideEnd);
    observe(this, News::harvestSkillUsed, &DragonScene::showHarvestEffect);
}

DragonScene::~DragonScene() = default;

void DragonScene::setUpCamera() {
    addChild(m_camera = make<MapCamera>(*m_village));
    auto& viewport = m_camera->viewport();
    viewport.setTouchDelegate(this);
    viewport.setWorldBound({0, 0, DragonVillage::width, DragonVillage::height});
    bool isTablet = CCCommonUtils::isIosAndroidPad() || CCCommonUtils::isAdriodPad();
    viewport.setZoomLimitationMin(isTablet ? 1.6f : viewport.getMinZoom());
    viewport.setZoomLimitationMax(isTablet ? 2.5f : 1.95f);
    m_village->setScale(isTablet ? 1.5f : 0.82f);

    // An x of CityCamera::nowhere means that no position is stored; a newcomer gets the starting
    // view even if one is. With a window 1000 high and a village 3000 high, the start's y is 1000
    // - 3000 = -2000.
    auto& saved = dragonBuildings().camera;
    bool startsAnew = saved.x == CityCamera::nowhere || isNewcomer();
    Vec2 start{-1050, windowSize().height - DragonVillage::height};
    viewport.updatePosition(startsAnew ? start : Vec2{float(saved.x), float(saved.y)}, false, 1, true);
}

void DragonScene::onEnter() {
    m_village->onUpdateInfo();
    hud().onCreateCropSceneUI();
    hud().updateBuildState(true);
    schedule(&DragonScene::onEnterFrame, 1);
    checkDayTime();
    if (state().cityStyle != CityStyle::Dry && state().cityStyle != CityStyle::Rainy) m_weather->showSnow();
    if (state().lordInfo.levelUp < player().level) post(News::levelRose);
    after(0.45f, [this] { showHarvestEffect(); });

    // The exchange returns the old flag and sets it in one step. On the first visit the camera
    // glides for 0.35 seconds and the guide waits 0.5, so it starts on a map at rest; later visits
    // start it at once.
    if (std::exchange(dragonBuildings().wasVisited, true)) return startGuide();
    onMoveToPos({1010, 1256}, MapCamera::Centre, 0.35f, overviewZoom, true);
    after(0.5f, [this] { startGuide(); });
}

void DragonScene::onExit() {
    unscheduleAll();
    if (state().isHudCreated) hud().updateBuildState(false);
    // Must be read before clearAll, for setUpCamera to use on the next visit. The cast drops the
    // fraction: -1050.7 is kept as -1050.
    dragonBuildings().camera = {m_village->getScale(), int(m_village->getPositionX()), int(m_village->getPositionY())};
    m_village->clearAll();
}

void DragonScene::leaveDragonScene() { scenes().gotoScene(SceneController::City); }

void DragonScene::after(float seconds, std::function<void()> step) {
    runAction(actions::sequence({actions::delay(seconds), actions::call(std::move(step))}));
}

void DragonScene::onEnterFrame(float) {
    checkDayTime();
    m_weather->tick(++m_seconds);
}

void DragonScene::checkDayTime() {
    int hour = localTime(Clock::shared().wallTime() / 1000).tm_hour;
    // Both ends count: 17:59 is still day, 18:00 is night and 6:00 is day again.
    m_weather->setDay(hour >= 6 && hour <= 17);
}

// The camera

Node& DragonScene::shownMap() const { return *m_village; }

void DragonScene::onMoveToBuildAndOpen(int keyOrPlace, MapCamera::Anchor anchor, float seconds, bool bounded) {
    if (auto* node = m_village->find(keyOrPlace)) onMoveToPos(node->centre(), anchor, seconds, 1.3f, bounded);
}

void DragonScene::onMoveToBuildAndPlay(int keyOrPlace) {
    if (!m_village->find(keyOrPlace)) return;
    m_camera->takeSavedZoom();
    onMoveToBuildAndOpen(keyOrPlace, MapCamera::CentreAtSameZoom, 1, true);
}

// The number is tried as a type first, and as a place only when no building of that type is found.
// The pulse is for a building found by type.
void DragonScene::onMoveToBuild(int typeOrPlace) {
    auto* ofType = m_village->highestOf(typeOrPlace);
    if (auto* node = ofType ? ofType : m_village->at(typeOrPlace == 1 ? 0 : typeOrPlace)) m_camera->centre(node->centre(), 1);
    if (ofType) ofType->playShadow();
}

void DragonScene::showAttention() {
    if (!deviceStore().text("guideStep").empty()) return;
    int type = typeAtWork();
    if (type == 0) type = typeBehindNest();
    if (type == 0) return;
    onMoveToBuild(type);
    m_camera->zoomInLater();
}

// Touches

void DragonScene::onSingleTouchBegin(Touch* touch) {
    if (!m_pause->begin()) return;
    if (auto* before = m_village->at(m_touchIndex)) {
        before->setWhite();
        before->stopShadow();
    }
    m_touchIndex = m_village->placeUnder(touch);
    // While a building is being moved, a repeated tap on one place must not count as a second tap,
    // so the last click is forgotten.
    if (m_touchIndex == none || dragonBuildings().isMoving) m_lastClickIndex = none;
}

// With nothing selected, a tap on place 7 stores 7 and passes the touch to its building. Another
// tap on 7 is the second one: the index becomes none, no building is told, and the ring stays
// hidden. onHide comes first so that it cannot close a ring that the building's answer opens.
void DragonScene::onSingleTouchEnd(Touch* touch) {
    if (!m_pause->end()) return;
    bool isSecondTap = m_touchIndex == m_lastClickIndex;
    m_btnsView->onHide();
    m_lastClickIndex = isSecondTap ? none : m_touchIndex;
    if (auto* node = m_village->at(m_lastClickIndex)) node->onTouchEnded(touch);
    if (m_touchIndex == none && !dragonBuildings().isMoving) hud().showClickEff(touch->getLocation());
}

void DragonScene::onShowBtnsView(Vec2 onMap, int buildKey) {
    m_btnsView->setPosition(onMap);
    m_btnsView->onShow(buildKey);
}

void DragonScene::showBuildBtns(int buildKey) {
    auto* node = m_village->find(buildKey);
    if (!node) return;
    onResetLastBuildId();
    m_touchIndex = FunBuildController::posOfKey(buildKey);  // so that the next touch ends its pulse
    node->onSetClickType();
    node->onClickThis();
}

void DragonScene::stopShadow(int buildKey) {
    if (auto* node = m_village->find(buildKey)) node->stopShadow();
}

void DragonScene::showTmpBuild(int place, int type) {
    // Remembered for the news of a dropped plan, whose observer hides the building at this place.
    m_tmpBuildIndex = place;
    if (auto* node = m_village->at(place)) node->showTmpBuild(type);
}

void DragonScene::hideTmpBuild(int place) {
    if (auto* node = m_village->at(place)) node->hideTmpBuild();
}

// What flies

void DragonScene::onFlyOutPut(int buildKey, int amount, int mode) {
    auto* node = m_village->find(buildKey);
    if (!node) return;
    if (mode == MapEffects::ShowsStore) node->onFlyOutPut();
    FlyCell::flyYield(onGetSceenPt(node->centre()), {0, windowSize().height}, 0, "Food", amount);
}

// The scene holds the comets, not the village, so the start is turned from map into window
// coordinates, and panning the map does not drag the comets along.
void DragonScene::flyBall(int buildKey, GainComets::Occasion occasion) {
    if (auto* node = m_village->find(buildKey))
        GainComets::sendFrom(*this, onGetSceenPt(node->centre()), dragonGround().building(buildKey), occasion);
}

void DragonScene::onFlyTroopParticle(Vec2 inWindow, GainComets::Gain gain) { GainComets::send(*this, inWindow, gain); }

// Asked both after entry and on news of a used skill; with no harvest waiting, the camera stays
// put.
void DragonScene::showHarvestEffect() {
    auto harvest = MapEffects::takeHarvest();
    if (!harvest) return;
    onMoveToPos(harvest->place, MapCamera::Centre, 0.5f, 1, true);
    post(News::skillHarvested, boxed(harvest->seconds));
}

// The tutorial

void DragonScene::startGuide() {
    setUnMoveScence(false);
    if (world().ownCityPoint.x >= 0) GuideController::share()->start();
}

// The zoom is forced at once, a move from 0.5 to 1 second recentres the view at that same zoom,
// and the 0 at 2 seconds lets go of it.
void DragonScene::guideEnd() {
    m_camera->forceZoom(overviewZoom);
    after(0.5f,
          [this] { onMoveToPos(m_camera->viewport().getCurrentCenterGridPoint(), MapCamera::Centre, 0.5f, overviewZoom, true); });
    after(2, [this] { m_camera->forceZoom(0); });
}

Node* DragonScene::getBuildById(int typeOrPlace) {
    Node* node = m_village->highestOf(typeOrPlace);
    // An empty place takes precedence over a building whose type has the same number. The camera
    // is locked only if a node was found; startGuide unlocks it.
    if (auto* tile = m_village->at(typeOrPlace); tile && tile->isTile()) node = tile->getPicture();
    if (node) setUnMoveScence(true);
    return node;
}

Node* DragonScene::getBuildNameById(int type, const std::string& name) const {
    if (m_camera->isLocked()) return nullptr;
    auto* building = m_village->highestOf(type);
    auto* button = building ? building->getGuideNode(name) : nullptr;
    // The building's own button is preferred; the ring is asked if the building is missing or has
    // no such button.
    return button ? button : m_btnsView->getGuideNode(name);
}

void DragonScene::makeCanPlayArrowPoint() {
    onMoveToPos({2250, 630}, MapCamera::Centre, 1, 0.7f, true);
    after(10, [] { tellGuide("fengshou1"); });
}
