/*
 * Runs the old city as a scene made of parts: it makes the map, the camera, the places, the sky
 * and the rest, ties them to entry, exit and a one-second tick, and passes calls on to the part
 * concerned. The city is populated in buildingCallBack, which needs the log-in data; onEnter tries
 * it once and the tick repeats the attempt until m_built is set. onExit takes the city down and
 * bars a new entry through m_exiting.
 */
#include "game/legacy/ImperialScene.h"

#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/FunBuildController.h"
#include "game/events/ActivityController.h"
#include "game/hud/News.h"
#include "game/hud/UIComponent.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/buildings/FunBuildState.h"
#include "game/legacy/city/DefeatAftermath.h"
#include "game/legacy/city/OldCityCamera.h"
#include "game/legacy/city/OldCityFlights.h"
#include "game/legacy/city/OldCityGuide.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/legacy/city/OldCityScenery.h"
#include "game/legacy/city/OldCitySky.h"
#include "game/legacy/city/OldCitySpecials.h"
#include "game/legacy/city/OldCityTouches.h"
#include "game/legacy/city/OldCityWork.h"
#include "game/legacy/city/SoldierSquares.h"
#include "game/legacy/streets/MainCityArmy.h"
#include "game/login/packages/UpdateManager.h"
#include "game/lord/News.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/figures/QoSkeletonDataManager.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/unopened/quests/tutorial/NpcTalkView.h"
#include "game/world/HomeWatch.h"
#include "game/world/popups/CityCrashView.h"

using namespace engine;

namespace {

constexpr int secondsBetweenTalks = 600;
constexpr int secondsBetweenDragons = 70;

}  // namespace

ImperialScene* ImperialScene::create() { return make<ImperialScene>(); }

// Kept with the player's objects and not in the scene, so it can be set before a scene exists. 0
// stands for no visit.
int& ImperialScene::buildingTypeToVisit() {
    struct Visit : Object {
        int type = 0;
    };
    return PlayerObjects::get<Visit>()->type;
}

ImperialScene::ImperialScene() : m_sheets{scenerySheet, buildingSheet, streetSheet, soldierSheet} {
    theGame().setLoadingLog("ImperialScene", "init");
    ParticleController::initParticle();
    // The map precedes the parts because each part is handed the scene, whose shownMap()
    // dereferences m_map.
    addChild(m_map = make<OldCityMap>(state().cityStyle));
    m_camera = addPart<OldCityCamera>();
    m_places = addPart<OldCityPlaces>();
    m_specials = addPart<OldCitySpecials>();
    m_sky = addPart<OldCitySky>();
    m_scenery = addPart<OldCityScenery>();
    m_guide = addPart<OldCityGuide>();
    m_flights = addPart<OldCityFlights>();
    m_squares = addPart<SoldierSquares>();
    m_touches = addPart<OldCityTouches>();

    observe(this, News::playerHesitates, &ImperialScene::onShowTalkView);
    scheduleOnce(&ImperialScene::downloadXML, 3);
    if (HomeWatch::isCityLost())
        if (auto* ruins = CityCrashView::create()) cover(ruins);
    logDebug("ImperialScene::init Complete");
}

ImperialScene::~ImperialScene() = default;

// The part becomes a child of the scene and the caller keeps a pointer to it, so the forwarding
// methods below reach it directly.
template <class Part>
CCSafeObject<Part> ImperialScene::addPart() {
    auto* part = make<Part>(*this);
    addChild(part);
    return part;
}

void ImperialScene::onEnter() {
    // onExit leaves m_exiting set, so a scene that has closed does not start its tick or fill the
    // map again.
    if (m_exiting) return;
    buildingCallBack();
    CCLoadSprite::doLoadCommonResourceAsync();
    hud().onCreateCropSceneUI();
    schedule(&ImperialScene::onEnterFrame, 1);
    m_sky->changeDayOrNight();
    m_sky->startWeather();
    if (state().lordInfo.levelUp < player().level) post(News::levelRose);
    logDebug("ImperialScene::onEnter() Success");
}

/// Populates the city, once the log-in data are there.
void ImperialScene::buildingCallBack() {
    if (!state().isInitFinish) return;
    theGame().setLoadingLog("ImperialScene", "buildingCallBack");
    GuideController::share()->openSciencePanel();
    m_places->onUpdateInfo();
    m_places->checkTileGlow();
    m_specials->initBigTile();
    m_specials->buildWall();
    m_scenery->populate();
    m_squares->refreshSoldiers();
    // Must be set before the tick below: onEnterFrame calls back here while m_built is false, and
    // the two would recurse without end. The direct call brings the buildings' work up to date at
    // once instead of a second later.
    m_built = true;
    onEnterFrame(0);
    hud().updateBuildState(true);
    m_camera->makeFirstMove();
    // The exchange clears the request, so it is served once. It comes after makeFirstMove, so that
    // the visit has the last word on the camera. If the type has no building, and so no key above
    // 0, the view goes to whatever findCanBuildTile(2) returns.
    if (int type = std::exchange(buildingTypeToVisit(), 0); type > 0) {
        constexpr int placeWithinWall = 2;
        int key = city().getMaxLvBuildByType(type);
        onMoveToBuildAndPlay(key > 0 ? key : findCanBuildTile(placeWithinWall));
    }
    theGame().enableQueryHistoryPurchase();
}

void ImperialScene::onEnterFrame(float) {
    if (!state().isInitFinish) return;
    if (!m_built) return buildingCallBack();
    OldCityWork(*this).followBuildings();
    ++m_talkSeconds;
    m_sky->tick(++m_seconds);
    // m_seconds has just been raised, so the dragon flies at 70, 140, 210 and so on; the tick made
    // while populating counts as 1.
    if (m_seconds % secondsBetweenDragons == 0) m_scenery->onDragonFly();
    showDefeatAftermath(m_map->m_failEffectNode);
}

void ImperialScene::onExit() {
    if (std::exchange(m_exiting, true)) return;
    logDebug("ImperialScene::OnExitBegin");
    unscheduleAll();
    // cover() hangs the pages on the running scene, not on this node, so they would outlive it if
    // they were not removed here.
    for (auto& page : m_pages)
        if (page) page->removeFromParent();
    if (state().isHudCreated) hud().updateBuildState(false);
    m_camera->handOver();
    m_scenery->dismissPeople();
    m_places->clearAll();
    m_specials->clearAll();
    QoSkeletonDataManager::shared()->purge();
    logDebug("ImperialScene::OnExitEnd");
}

void ImperialScene::cover(Node* page) {
    // LevelCount as the z order puts the page above the levels numbered below it.
    Director::shared().getRunningScene()->addChild(page, SceneController::LevelCount);
    m_pages.emplace_back(page);
}

void ImperialScene::onShowTalkView() {
    // The count goes up once a second: 599 is too few for a new talk, 600 is enough.
    if (m_talkSeconds < secondsBetweenTalks || GuideController::share()->isInTutorial() || isAnyViewOpen()) return;
    auto line = city().getTalkTips();
    if (line.empty()) return;
    openPopup(NpcTalkView::create(line));
    // Reached only when a line was shown; an empty tip leaves the count as it is, so the next
    // hesitation asks again.
    reSetTalkTime();
}

void ImperialScene::downloadXML(float) {
    // A download that is already running is not started a second time.
    if (state().isDownloadingXml) return;
    logDebug("ImperialScene::downloadXML.....");
    startTableUpdate();
}

void ImperialScene::clickWorkshop(int key) {
    auto* workshop = m_places->building(key);
    if (!workshop || !workshop->isUnlockThis()) return;
    goTo(key, OldCityCamera::Centre);
    openFullView(ToolCreateView::create());
}

void ImperialScene::stopShadow(int key) {
    if (auto* building = m_places->building(key)) building->stopShadow();
}

// The number last trained in this type of building sets the size of the parade, which heads for
// the square of its soldier kind. create() may return null, and then nothing marches.
void ImperialScene::onPlayMoveTroops(int buildingKey) {
    int soldiers = FunBuildState::lastTrained(FunBuildController::typeOfKey(buildingKey));
    auto square = m_squares->standingPoint(MainCityArmy::soldierKindOf(buildingKey));
    if (auto* parade = MainCityArmy::create(m_map, buildingKey, soldiers, square)) m_map->paradeLayer->addChild(parade);
}

Node& ImperialScene::shownMap() const { return *m_map; }
MapCamera& ImperialScene::mapCamera() const { return *m_camera; }

void ImperialScene::onMoveToBuildAndOpen(int key, MapCamera::Anchor anchor, float duration, bool bounded) {
    m_camera->onMoveToBuildAndOpen(key, anchor, duration, bounded);
}

void ImperialScene::setPxPy(float x, float y) { m_camera->setPxPy({x, y}); }

void ImperialScene::onMoveToBuildAndPlay(int key, bool keepsView) { m_guide->onMoveToBuildAndPlay(key, keepsView); }
void ImperialScene::onMoveToSpeBuildAndPlay(int id, bool keepsView) { m_guide->onMoveToSpeBuildAndPlay(id, keepsView); }
void ImperialScene::hideFlyArrow() { m_guide->hideFlyArrow(); }
void ImperialScene::makeCanPlayArrowPoint() { m_guide->makeCanPlayArrowPoint(); }

void ImperialScene::onResetLastBuildId() { m_touches->onResetLastBuildId(); }
void ImperialScene::onShowBtnsView(Vec2 onMap, int key) { m_touches->onShowBtnsView(onMap, key); }
void ImperialScene::onShowSpeBtnsView(Vec2 onMap, int id) { m_touches->onShowSpeBtnsView(onMap, id); }

void ImperialScene::showTmpBuild(int place, int itemId) { m_places->showTmpBuild(place, itemId); }
void ImperialScene::hideTmpBuild(int place) { m_places->hideTmpBuild(place); }
int ImperialScene::findCanBuildTile(int place) const { return m_places->findCanBuildTile(place); }
Node* ImperialScene::createCustomBatchLayer(const std::string& skin) { return m_places->createCustomBatchLayer(skin); }
void ImperialScene::removeCustomBatchLayer() { m_places->removeCustomBatchLayer(); }
void ImperialScene::onRemoveSpeBuild() { m_specials->onRemoveSpeBuild(); }

void ImperialScene::onFlyOutPut(int buildingKey, int amount, int mode) { m_flights->onFlyOutPut(buildingKey, amount, mode); }
void ImperialScene::flyBall(int key, GainComets::Occasion occasion) { m_flights->flyBall(key, occasion); }
// m_flights is the holder, so it must stand at the window's origin, from which inWindow is
// measured.
void ImperialScene::onFlyTroopParticle(Vec2 inWindow, GainComets::Gain gain) { GainComets::send(*m_flights, inWindow, gain); }
