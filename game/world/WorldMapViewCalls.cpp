// What the model, the server and other screens ask of the map. Most of it is the work of one of its parts.

#include "game/base/News.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/viewport/VqViewport.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/drawing/MapEffects.h"
#include "game/world/drawing/OwnVillages.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/FetchErrands.h"
#include "game/world/map/MapItems.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/map/Teleports.h"
#include "game/world/map/TileDrawing.h"
#include "game/world/map/TilePanels.h"
#include "game/world/map/TileReplies.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/marches/DoubtedMarches.h"
#include "game/world/marches/MarchSprites.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

// What lies over it

void WorldMapView::openTilePanel(int index) { m_panels->openTilePanel(index); }
void WorldMapView::showTroopInfo(const std::string& marchUuid) { m_panels->showTroopInfo(marchUuid); }

// One call takes one step: if closeFront has closed something, the map stays, and the next call
// looks again.
void WorldMapView::clearPopupView() {
    if (!m_panels->closeFront()) leaveWorld();
}

void WorldMapView::updateGUI(bool visible) { m_overlay->updateGUI(visible); }
// True for any open popup view, not for the overview alone.
bool WorldMapView::isMiniMapModel() const { return popups().getCurrViewCount() > 0; }
Node* WorldMapView::getHomePointer() const { return m_overlay->getDirectionArrow(); }
void WorldMapView::removeCover() { m_layers->m_coverNode->removeAllChildren(); }
Node* WorldMapView::getCityTopNode() const { return m_layers->m_cityTopNode; }

// The model and the server

bool WorldMapView::updateMarchTarget(MarchInfo& march, double now, float) {
    // A march is placed by the clock, not by the length of the frame, so the seconds are not
    // passed on.
    return m_marchSprites->updateMarchTarget(march, now);
}

void WorldMapView::removeMarchNode(int marchTag) { m_marchSprites->removeMarchNode(marchTag); }

// Just the sprites go; the marches stay in the model, from which they are drawn again. The flag
// makes the next tiles replace the drawn ones as well.
void WorldMapView::redrawMarches() {
    m_needReload = true;
    m_marchSprites->clearAllMarch();
}

void WorldMapView::updateSelfVillage() { m_ownVillages->updateSelfVillage(); }
void WorldMapView::updateSelfName() { m_map->refetch(); }

void WorldMapView::callBackMapInfo(Dictionary* params) {
    // If the latest fetch was made in second 120, a reply stamped 119 is dropped, and one stamped
    // 120 is taken. A reply without a stamp is dropped too. Nothing else happens then: the fetch
    // that is under way does not count as ended.
    if (!params->has("timeStamp") || params->integer64("timeStamp") < m_requestTime) return;
    auto indexes = asyncCityInfoParse(params);
    // A reply without tiles to draw ends the fetch at once, and the next waiting edge gets its
    // turn.
    if (!indexes) {
        world().setisAsyEnd(true);
        return onSendHelpCmd();
    }
    int kingdom = params->integer("serverId");
    world().initMarchInfo(params->array("m"), kingdom);
    // Only a reload can clear up the doubts that doWhenBackToGame has raised; replies of other
    // types leave them open.
    if (FetchType(params->integer("t")) == FetchType::Reload) DoubtedMarches::getInstance()->settle(params->array("m"), kingdom);
    // Set after the marches are in the model, because from now on WorldController::update hands
    // this view to superviseMarches.
    world().hasFirstTiles = true;
    m_drawing->addCityInMainThread(*indexes, kingdom);
    // The errands wait for a reply that fills the window in this kingdom; one for a mere edge does
    // not set them off.
    if (m_map->fillsWindow({float(params->integer("x")), float(params->integer("y"))}, kingdom)) runFetchErrands(*this);
    post(News::mapRefreshed);
}

void WorldMapView::onSendHelpCmd() {
    // The sign of loading stays as long as tiles are still being created, even if no edge waits.
    m_overlay->showLoading(m_drawing->isCreatingCities());
    auto& waiting = world().borderRequests;
    if (waiting.empty()) return;
    // Copied, because erasing the front element would leave a reference to it invalid. One edge is
    // fetched per call; the others wait for the next.
    auto next = waiting.front();
    waiting.erase(waiting.begin());
    m_map->updataBoderMap(next.point, next.kingdom);
}

void WorldMapView::callBackMapSearchInfo(const Dictionary* params) { m_mapItems->callBackMapSearchInfo(params); }
// The index belongs to the player's own kingdom, which is also the default of gotoTilePoint. A
// view that shows another kingdom therefore changes back.
void WorldMapView::onCityMoveCallback(int index) { gotoTilePoint(world().getPointIn(ownKingdom(), index)); }

// Two locks are needed: the flag stops taps, the viewport stops drags. cancelCrossCityMove has to
// lift both.
void WorldMapView::beginCrossCityMove() {
    m_touchLocked = true;
    m_viewport->setForceStopScroll(true);
}

void WorldMapView::cancelCrossCityMove() {
    m_touchLocked = false;
    m_viewport->setForceStopScroll(false);
}

void WorldMapView::createCity(const WorldCityInfo& tile) { m_drawing->createCity(tile); }
void WorldMapView::updateWinNum(int index) { m_effects->updateWinNum(index); }

void WorldMapView::redrawCityFire(int index) {
    // Removed first, so that the fire is not drawn twice, and is gone if one of the checks below
    // ends the method.
    m_tileItems->delBatchItem(BatchTagType::CityFire, index);
    auto* tile = world().findTile(index);
    // A village gets its fire back only while the model says that it burns. For a known tile of
    // another kind it is drawn without asking.
    if (!tile || (tile->cityType == WorldCityType::Village && !world().isVillageBurning(index))) return;
    m_tileItems->addBatchItem(BatchTagType::CityFire, index);
}

void WorldMapView::doTeleport(WorldCityType kind, int index, const std::string& name) {
    m_teleports->doTeleport(kind, index, name);
}
// The caller passes no place: the arrow is worked out afresh, just as after a move of the map.
void WorldMapView::updateSelfCityViewPoint() { m_overlay->updateDirection(); }
void WorldMapView::trebuchetAttack(const Dictionary* data) { m_effects->trebuchetAttack(data); }

// This and the calls below go straight to a part that makeParts creates, so they need a view whose
// init has come that far.
void WorldMapView::doAllianceArea(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId,
                                  WorldResourceTypeLord resource) {
    m_allianceAreas->doAllianceArea(isPlaced, index, kind, allianceId, resource);
}

void WorldMapView::pushAddTower(bool isPlaced, int index, WorldCityType kind, const std::string& allianceId, int towerCount,
                                const std::string& flag) {
    m_allianceAreas->pushAddTower(isPlaced, index, kind, allianceId, towerCount, flag);
}

void WorldMapView::onRefreshAAreaBuilding(int index, int state, WorldCityType kind) {
    m_allianceAreas->onRefreshAAreaBuilding(index, state, kind);
}

void WorldMapView::resetAAreaInfo(int index, int range) { m_allianceAreas->resetAAreaInfo(index, range); }
void WorldMapView::initTowerRange(int index, bool on) { m_allianceAreas->initTowerRange(index, on); }
