/*
 * Keeps the map's clock and drives the world's model each frame, whether or not a map is open. The
 * clock is the device's time plus an offset, which resetTime derives from the server's time;
 * before its first call update does nothing. While a view is open and has its first tiles, the
 * marches are supervised together with it, otherwise without it. After a return to the game the
 * player's marches are replaced first, and then an open map draws and fetches again.
 */
#include "game/world/WorldController.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/Clock.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/ui/figures/QoSkeletonDataManager.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/marches/DoubtedMarches.h"
#include "game/world/marches/TimeUpMarchProcesser.h"
#include "game/world/popups/monsters/MonsterAttackDetailView.h"
#include "game/world/throne/TimerController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

double deviceMilliseconds() { return double(Clock::shared().wallTime()); }

/// Opens the report of an exploration anew, if the march is still there: it may lack findings, which a new one fetches. Otherwise
/// the report only closes.
void reopenExploration(const WorldMarches& world) {
    auto* report = dynamic_cast<MonsterAttackDetailView*>(popups().getCurrentPopupView());
    if (!report) return;
    // Read before the report is removed, as the pointer may not outlive that.
    int tile = report->getIndex();
    popups().removePopupView(report);
    if (world.marchAtTile.contains(tile)) openFullView(MonsterAttackDetailView::create(tile));
}

}  // namespace

WorldController* WorldController::getInstance() { return PlayerObjects::get<WorldController>(); }

WorldController::WorldController() {
    Scheduler::shared().scheduleUpdate(this, 0, [this](float seconds) { update(seconds); });
}

WorldController::~WorldController() = default;

double WorldController::getTime() const { return deviceMilliseconds() + m_clockOffset; }

void WorldController::resetTime(double serverMilliseconds) {
    // If the server says 5,000 while the device reads 4,200, the offset is 800; when the device
    // reads 4,300, getTime gives 5,100.
    m_clockOffset = serverMilliseconds - deviceMilliseconds();
    m_isClockSynced = true;
}

void WorldController::update(float seconds) {
    if (!m_isClockSynced) return;
    auto* view = WorldMapView::instance();
    // The next view must wait for a reply of its own, which sets this again in callBackMapInfo.
    if (!view) hasFirstTiles = false;

    superviseMarches(hasFirstTiles ? view : nullptr, seconds);
    autoAddStamine();
    autoAddMilitiaMan();
    if (view) view->updateSelfVillage();
    TimeUpMarchProcesser::getInstance()->refresh();

    if (auto change = updateThroneWar()) throneTimer().showSystemNotice(*change);
}

void WorldController::purge() {
    hasFirstTiles = false;
    tiles.clear();
    villageFireTimes.clear();
    forgetExploration();
    forgetOthersMarches();
    QoSkeletonDataManager::purge();
}

void WorldController::doWhenBackToGame(const Array* list, bool keepView) {
    TimeUpMarchProcesser::getInstance()->clear();
    replaceOwnMarches(list);
    // These marches stay in doubt until callBackMapInfo settles them with a reply of the type
    // Reload.
    DoubtedMarches::getInstance()->addAll();
    isExplorationLoaded = false;
    if (keepView || !isInWorld()) return;
    auto* view = WorldMapView::instance();
    if (!view) return;
    // This also sets the view's m_needReload, so it comes before the fetch whose reply is to
    // replace all that is drawn.
    view->redrawMarches();
    view->getMap()->refetch();
    reopenExploration(*this);
}

void WorldController::doResumeForGLSource(float) { post(News::appReturned); }
