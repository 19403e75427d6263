/*
 * Builds the world map, points it at a tile and tears it down again. init loads the map file, then
 * makes the layers, the parts that draw into them and the viewport, and starts the first fetch.
 * Each later change of place goes through jump, which also switches the kingdom if need be. update
 * draws nothing until the clock is set and the first reply has come. Leaving the scene resets what
 * the view shares with the model: the tiles, the waiting border requests and the current kingdom.
 */
#include "game/world/WorldMapView.h"

#include "engine/base/Log.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/News.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/WindowSize.h"
#include "game/castle/GameConfig.h"
#include "game/castle/MainLayer.h"
#include "game/common/Display.h"
#include "game/hud/UIComponent.h"
#include "game/login/DynamicResourceController.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/News.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundController.h"
#include "game/ui/viewport/VqViewport.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/drawing/MapEffects.h"
#include "game/world/drawing/OwnVillages.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/drawing/TileOverlays.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/KingdomMasks.h"
#include "game/world/map/MapButtons.h"
#include "game/world/map/MapItems.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/map/MapTouches.h"
#include "game/world/map/Teleports.h"
#include "game/world/map/TileDrawing.h"
#include "game/world/map/TilePanels.h"
#include "game/world/map/TileTimers.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/marches/MarchSprites.h"
#include "game/world/marches/TimeUpMarchProcesser.h"
#include "game/world/navigation/ChangeServerCover.h"
#include "game/world/News.h"
#include "game/world/ShakeController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

constexpr int coverTag = 10000;
// Stands for the player's city in the arguments of init, which swaps it for the real tile.
constexpr Vec2 playersCity{-1, -1};

// Set by init and emptied on exit or destruction; the view is not owned through it.
WorldMapView* shownView = nullptr;

std::string mapFileOf(int mapType) {
    // The map of the kingdom fight is downloaded, so it can be absent; hasMapFile asks for this
    // before a view is built.
    return mapType == MapType::KingdomFight ? DynamicResourceController::getDownloadPath() + "ServerFight.tmx" : "WorldMap.tmx";
}

void addNotchBand(Node& view) {
    auto [width, height] = windowSize();
    // Begins 40 below the top of the window and is 90 high, so it reaches 50 beyond the edge. The
    // high order keeps it above the map.
    auto* band = ColorLayer::create({0, 0, 0, 255}, {width, 90});
    band->setPosition(0, height - 40);
    view.addChild(band, 999999);
}

}  // namespace

bool WorldMapView::hasMapFile(int mapType) { return Files::shared().exists(mapFileOf(mapType)); }
WorldMapView* WorldMapView::instance() { return shownView; }

WorldMapView::WorldMapView() = default;

WorldMapView::~WorldMapView() {
    // Another view may have taken this one's place already, and must not be forgotten with it.
    if (shownView == this) shownView = nullptr;
}

bool WorldMapView::init(Vec2 tile, int mapType) {
    m_mapType = mapType == MapType::Default ? WorldGeometry::getMapTypeByDefault() : mapType;
    logInfo("WorldMapView::start MapType:{}", m_mapType);
    if (!hasMapFile(m_mapType)) return false;
    // The model must know the map's type before the rest of init asks it for the city's tile and
    // the map's measures.
    world().enterMap(m_mapType);
    if (tile == playersCity) tile = world().ownCityPoint;
    m_map = DynamicTiledMap::create(mapFileOf(m_mapType), tile);
    if (!m_map) return false;

    // From here on instance() finds this view, even while its parts are still being made.
    shownView = this;
    world().tiles.clear();
    TimeUpMarchProcesser::getInstance()->resetRetryTime();
    ParticleController::initParticle();
    if (GlobalData::bIphoneX()) addNotchBand(*this);
    addChild(m_map);
    // The order is fixed: the viewport takes m_touches as its delegate, and the observers use both
    // the parts and the viewport.
    makeParts();
    makeViewport();
    listenToNews();

    world().initFavoriteInfo();
    gotoTilePointAndFetch(tile, shownKingdom());
    m_allianceAreas->onShowMarkLine();
    MainLayer::showgotoItemTypeView();
    return true;
}

void WorldMapView::makeParts() {
    // The layers come first, because the masks and the parts are drawn into them.
    m_layers = std::make_unique<MapLayers>(*m_map);
    KingdomMasks::build(*m_layers->m_maskLayerNode);
    m_overlay = make<MapOverlay>(*this);
    m_touches = make<MapTouches>(*this);
    m_buttons = make<MapButtons>(*this);
    m_drawing = make<TileDrawing>(*this);
    m_timers = make<TileTimers>(*this);
    m_panels = make<TilePanels>(*this);
    m_teleports = make<Teleports>(*this);
    m_tileItems = make<TileItems>(*this);
    m_tileOverlays = make<TileOverlays>(*this);
    m_ownVillages = make<OwnVillages>(*this);
    m_effects = make<MapEffects>(*this);
    m_mapItems = make<MapItems>(*this);
    m_marchSprites = make<MarchSprites>(*this);
    m_allianceAreas = make<AllianceAreas>(*this);
}

void WorldMapView::makeViewport() {
    // A normal map scrolls within one block of fixed size. Any other is covered whole: its tiles
    // across and up, times the size of a tile.
    Vec2 size = world().isNormalMap() ? WorldGeometry::blockSize
                                      : Vec2{float(world().mapWidth) * WorldGeometry::tileWidth,
                                             float(world().mapHeight) * WorldGeometry::tileHeight};
    auto& preset = GameConfig::getInstance()->map;
    bool isTablet = CCCommonUtils::isAdriodPad();
    // Takes up the zoom that the model has kept since the map was last open.
    m_map->setScale(world().zoom);
    m_viewport = VqViewport::create();
    m_viewport->setViewPortTarget(m_map);
    m_viewport->setSceneSize(int(size.x), int(size.y));
    m_viewport->setWorldBound({0, 0, size.x, size.y});
    m_viewport->setDiamondBounds(true);
    m_viewport->setTouchDelegate(m_touches);
    // Tablets have fixed limits, from 0.7 to 1.1; other devices take theirs from the game's
    // settings.
    m_viewport->setZoomLimitationMin(isTablet ? 0.7f : preset.minScale);
    m_viewport->setZoomLimitationMax(isTablet ? 1.1f : preset.maxScale);
    m_viewport->setMaxFlingSpeed(76, 38);
    addChild(m_viewport);
}

void WorldMapView::listenToNews() {
    observe(this, News::viewOpened, [this] {
        m_viewport->rest();  // a map that rolls on into another kingdom would close what has opened
        m_overlay->hideGUI();
    });
    observe(this, News::viewClosed, [this] { m_overlay->showGUI(); });
    observe(this, News::tileMenuCloses, [this] { m_effects->showAutograph(); });
    observe(this, News::fireworkLit, [this](Dictionary& data) { m_effects->showFirework(&data); });
    observe(this, News::allianceGroundChanged, [this] { m_allianceAreas->onShowMarkLine(); });
    observe(this, News::phoneShaken, [this] { m_mapItems->onShake(); });
}

void WorldMapView::onEnter() {
    m_layers->attachToScreen();
    TextureCache::shared().removeUnused();
    m_buttons->listen();
    CCLoadSprite::doLoadCommonResourceAsync();
    sounds().playBGMusic("field");
    scheduleUpdate();
    shaking().addAccelerometer();
    // Put off to the next tick, so that the guide does not start in the middle of entering the
    // scene.
    if (!GuideController::share()->isInTutorial()) scheduleOnce(&WorldMapView::startGuide, 0);
}

void WorldMapView::startGuide(float) {
    if (rowFor("game_guide")->integer("on") != 0) GuideController::share()->start();
}

void WorldMapView::onExit() {
    m_buttons->stopListening();
    shaking().removeAccelerometer();
    unscheduleUpdate();
    // Closed while the layers are still attached to the screen.
    m_panels->onCloseTilePopup();
    m_layers->detachFromScreen();
    GuideController::share()->isReady = true;  // a glide ends with the map
    m_marchSprites->onLeave();
    // jump compares kingdoms with this value. Left as it was, it would still name the foreign
    // kingdom that was looked at last.
    player().currentServerId = ownKingdom();
    world().purge();
    world().borderRequests.clear();
    releasePictures();
    // The view can live on for a while after its exit, so instance() is emptied here and not just
    // in the destructor.
    if (shownView == this) shownView = nullptr;
}

void WorldMapView::releasePictures() {
    // The exchange empties the list while its old content is walked through, so a second call
    // releases none of these packs again. The looks of the throne are released each time, listed
    // or not.
    for (auto& pack : std::exchange(m_loadedPacks, {})) resourcePacks().loadNameTypeResource(pack, true);
    for (auto* pack : DynamicResourceController::throneLooks) resourcePacks().loadNameTypeResource(pack, true);
}

void WorldMapView::update(float seconds) {
    // callBackMapInfo sets hasFirstTiles, and purge takes it back. Until then there are no tiles
    // to draw, to time or to open panels on.
    if (!world().isClockSynced() || !world().hasFirstTiles) return;
    GuideController::share()->guideBattleMail();
    m_drawing->drawPending();
    m_timers->update(seconds);
    m_panels->update();
}

void WorldMapView::leaveWorld() {
    // Requests made for this view are dropped before the scene changes, so that their replies do
    // not come to a view that is going.
    transport().cancelForTarget(this);
    if (!player().uid.empty()) (new WorldLeaveCommand)->sendAndRelease();
    scenes().gotoScene(SceneController::City);
    hud().removeShakeGuide();
}

// Where it looks

void WorldMapView::gotoTilePoint(Vec2 tile, int kingdom) {
    // A kingdom of 0 or less means the one in view, so it never leads to another map. A kingdom
    // whose type of map differs cannot be shown by this view, and a new one is opened at the same
    // tile.
    bool isOnThisMap = kingdom <= 0 || WorldGeometry::getMapTypeOf(kingdom) == m_mapType;
    if (isOnThisMap) jump(tile, kingdom, false);
    else openWorldIn(kingdom, world().getIndexIn(kingdom, tile));
}

void WorldMapView::gotoTilePointAndFetch(Vec2 tile, int kingdom) { jump(tile, kingdom, true); }

void WorldMapView::jump(Vec2 tile, int kingdom, bool mustFetch) {
    // changeServer throws away the tiles and sets currentServerId, so a fetch is a must here, even
    // if the caller has not asked for one.
    if (kingdom > 0 && kingdom != player().currentServerId) {
        changeServer(kingdom);
        mustFetch = true;
    }
    // A fling or glide that is still running would carry the map away from the tile again.
    m_viewport->unscheduleAll();
    m_map->stopAllActions();
    // centreOn may fetch by itself, and then no second fetch is sent. Otherwise one follows if the
    // caller insists or a menu waits for its tile. With openTileIndex at -1, no march to show and
    // mustFetch false, the map just moves.
    bool hasFetched = m_map->centreOn(tile);
    bool opensMenu = world().openTileIndex != -1 || !world().troopInfoUuid.empty();  // once the tiles have come
    if ((mustFetch || opensMenu) && !hasFetched && !alliances().worldJumpBusy) m_map->refetch();
    m_map->onShowMapMask();
}

void WorldMapView::goHome() {
    gotoTilePoint(world().ownCityPoint);
    m_viewport->setForceStopScroll(false);
}

Vec2 WorldMapView::getViewCenterTilePoint() const {
    return m_map->getTilePointByViewPoint(m_viewport->getCurrentCenterGridPoint());
}

bool WorldMapView::isInWinsize(Vec2 place, int margin) {
    auto [width, height] = windowSize();
    float across = WorldGeometry::tileWidth * float(margin), up = WorldGeometry::tileHeight * float(margin);
    // With a margin of 0, x may be 0 but not the full width, while y must lie strictly between 0
    // and the height. A margin of 2 widens each side by two tiles.
    return place.x >= -across && place.x < width + across && place.y > -up && place.y < height + up;
}

void WorldMapView::changeServer(int serverId) {
    // Panels, teleports and drawings go before the model's tiles are cleared further down, so none
    // of them is left showing a tile that is gone.
    m_panels->closeAll();
    m_teleports->clear();
    m_drawing->clear();
    redrawMarches();
    player().currentServerId = serverId;
    state().keepCurrentServer = false;
    // The first reply from the new kingdom replaces what is drawn instead of adding to it.
    m_needReload = true;
    world().tiles.clear();
    world().villageFireTimes.clear();
    // These edges were wanted for the old kingdom's surroundings.
    world().borderRequests.clear();

    if (auto* cover = ChangeServerCover::create(serverId)) {
        auto* level = scenes().getCurrentLayerByLevel(SceneController::HintLevel);
        // Takes away the cover of an earlier change, so that quick changes do not pile up covers.
        level->removeChildByTag(coverTag);
        level->addChild(cover, 0, coverTag);
    }
    if (!player().isInSelfServer()) hud().setServerText(serverId);
}

void WorldMapView::onMapMoved() {
    m_tileOverlays->showAndHideUnBatchLabel();
    m_tileOverlays->onShowAndHideSpinLb();
    m_overlay->updateDirection();
    m_panels->keepMenuSize();
}
