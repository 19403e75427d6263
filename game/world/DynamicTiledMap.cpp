/*
 * Turns moves of the map into coordinates, fetches and changes of kingdom. setPosition finds the
 * kingdom under the window's middle: another one is left to crossInto, else isNeedUpdate decides
 * whether the tiles around m_fetchCentre still suffice. refetch draws the ground around that
 * centre, then asks for its tiles and for those of kingdoms seen in the window's corners. Requests
 * leave through fetch, which sets m_fetchPending so that the move that caused it can tell. Places
 * are measured with the present kingdom in the middle, so they hold only until currentServerId
 * changes.
 */
#include "game/world/DynamicTiledMap.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/Clock.h"
#include "engine/widgets/Label.h"
#include "game/base/WindowSize.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/viewport/VqViewport.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/map/KingdomMasks.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr Vec2 halfTile = WorldGeometry::halfTile;

/// The whole number of steps that so many half steps come closest to.
float halved(double halfSteps) {
    // Rounds by whole numbers, away from zero: 1 and 2 half steps give 1, 3 gives 2, -1 gives -1.
    // Anything between -1 and 1 is cut to 0 and stays there, since (0 - 1) / 2 is 0 for integers.
    auto whole = int(halfSteps);
    return float(whole > 0 ? (whole + 1) / 2 : (whole - 1) / 2);
}

/// How many steps on the grid of kingdoms a place lies from the present one.
Vec2 stepsTo(Vec2 place) {
    // Other maps have no neighbours: zero steps make every place belong to the present kingdom.
    if (!world().isNormalMap()) return {};
    // The grid of kingdoms stands on its corner, so its axes run along the diagonals of the view.
    // One pitch to the right and one up gives across 1 and up 1, hence halved(2) and halved(0):
    // the step (1, 0).
    double across = double(place.x - WorldGeometry::blockCentre.x) / (WorldGeometry::kingdomPitch * halfTile.x);
    double up = double(place.y - WorldGeometry::blockCentre.y) / (WorldGeometry::kingdomPitch * halfTile.y);
    return {halved(across + up), halved(up - across)};
}

Vec2 presentCell() { return WorldGeometry::getServerPosById(player().currentServerId); }
Vec2 cornerOfKingdom(Vec2 steps = {}) {
    return world().isNormalMap() ? world().getServerViewPosByPos(presentCell() + steps) : Vec2{};
}

Vec2 withinMap(Vec2 tile) {
    auto within = [](float value, int size) { return std::max(std::min(value, float(size - 1)), 0.f); };
    return {within(tile.x, world().mapWidth), within(tile.y, world().mapHeight)};
}

/// Whether a kingdom can be visited. New ones are added at the end; on the map there is room for more.
bool isOpenKingdom(int kingdom) { return kingdom != 0 && (!world().isNormalMap() || kingdom <= state().serverMax); }

/// Whether the tiles that were fetched around one still fill the window around another.
bool isCovered(Vec2 tile, Vec2 fetchCentre) {
    // On the slanted map x - y runs across the window and x + y runs up and down. From the centre,
    // (5, 5) is still covered with 0 and 10, while (6, 0) is not, as 6 across is too far.
    constexpr float mostAcross = 5, mostUp = 10;
    auto [x, y] = tile - fetchCentre;
    return std::abs(x - y) <= mostAcross && std::abs(x + y) <= mostUp;
}

void showCoordinates(Vec2 tile) {
    auto [x, y] = withinMap(tile);
    auto show = [](Label* label, int number) {
        if (label) label->setString(std::to_string(number));
    };
    show(hud().m_xCoordText, int(x));
    show(hud().m_yCoordText, int(y));
    show(hud().m_zCoordText, player().currentServerId);
    hud().setSerchCoordState();
}

}  // namespace

bool DynamicTiledMap::init(std::string_view file, Vec2 startTile) {
    // The start tile counts as shown and fetched, so moves that stay close to it ask for nothing.
    m_lastShownTile = m_fetchCentre = startTile;
    if (!TileMap::init(file)) return false;
    if (world().isNormalMap()) m_neighbourMapNode = TileMap::create("WorldMap1.tmx");
    if (m_neighbourMapNode) {
        m_neighbourMapNode->setPosition(-576, -576);  // without the margin that kingdoms have
        addChild(m_neighbourMapNode, 2);
    }
    centreGround(startTile);
    return true;
}

Vec2 DynamicTiledMap::getViewPointByTilePoint(Vec2 tile, int kingdom) const {
    // A tile beyond the edge takes the kingdom of the nearest tile on the map. If that one is not
    // known, the caller's kingdom stands.
    if (!world().isInMap(tile))
        if (auto* edge = world().findTile(world().getIndexByPoint(withinMap(tile)))) kingdom = edge->serverId;
    return world().getViewPoint(tile, kingdom);
}

Vec2 DynamicTiledMap::getTilePointByViewPoint(Vec2 place) const {
    return getTileMapPointByViewPoint(place - cornerOfKingdom(getServerIdByViewPoint(place) == 0 ? Vec2{} : stepsTo(place)));
}

Vec2 DynamicTiledMap::getTileMapPointByViewPoint(Vec2 place) const {
    int width = world().mapWidth, height = world().mapHeight;
    // Both are counted in half tiles from the middle of the kingdom, where they are 0 and give the
    // tile (width / 2, height / 2). Going up lowers both tile numbers, so one half tile straight
    // up gives one less in each.
    double across = double(place.x) / halfTile.x - width, up = double(place.y) / halfTile.y - height;
    return {halved(across - up) + float(width / 2), halved(-across - up) + float(height / 2)};
}

int DynamicTiledMap::getServerIdByViewPoint(Vec2 place) const {
    Vec2 steps = stepsTo(place);
    return steps == Vec2{} ? player().currentServerId : WorldGeometry::getServerIdByServerPoint(presentCell() + steps);
}

// Moving

void DynamicTiledMap::setPosition(Vec2 position) {
    TileMap::setPosition(position);
    auto* view = WorldMapView::instance();
    // Until the view has taken this map as its own, a move only places the node.
    if (!view || view->getMap() != this) return;
    int kingdom = getServerIdByViewPoint(toNode(windowMiddle()));
    // Nothing may follow here: crossInto moves the map once more and sees to the fetch itself.
    if (kingdom != 0 && kingdom != player().currentServerId) return crossInto(kingdom);
    view->onMapMoved();
    // While the tutorial lets the map glide, however far, nothing is fetched on the way.
    if (!GuideController::share()->isReady) return centreGround(getMiddleTile());
    if (isNeedUpdate()) refetch();
}

bool DynamicTiledMap::centreOn(Vec2 tile) {
    m_fetchPending = false;
    // The scaled place must fall on the window's middle. With the middle at (400, 300), the place
    // at (1000, 500) and scale 0.5, the map goes to (-100, 50).
    setPosition(windowMiddle() - getViewPointByTilePoint(tile, shownKingdom()) * getScale());
    // setPosition shows nothing when the middle tile is the same as before or the tutorial holds
    // fetches back, so the coordinates are written here in any case.
    showCoordinates(tile);
    return std::exchange(m_fetchPending, false);
}

Vec2 DynamicTiledMap::getMiddleTile() const { return getTilePointByViewPoint(toNode(windowMiddle())); }

bool DynamicTiledMap::isNeedUpdate() {
    Vec2 tile = getMiddleTile();
    // Stores the new tile while comparing it with the former one. Moves within a tile end here,
    // without new texts or a fetch.
    if (tile == std::exchange(m_lastShownTile, tile)) return false;
    showCoordinates(tile);
    if (isCovered(tile, m_fetchCentre)) return false;
    // Must be set before refetch runs, which fetches around this centre.
    m_fetchCentre = tile;
    return true;
}

/// Turns to another kingdom. The one that is looked at always lies in the middle of the view, so all places shift.
void DynamicTiledMap::crossInto(int kingdom) {
    logInfo("change to serverId ={}", kingdom);
    auto* view = WorldMapView::instance();
    // presentCell reads the current kingdom, so the shift has to be worked out before
    // changeServer.
    Vec2 shift = world().getChangeViewPosByServerPos(WorldGeometry::getServerPosById(kingdom) - presentCell(), true);
    popups().removeAllPopupView();
    view->changeServer(kingdom);
    m_fetchPending = false;
    setPosition(getPosition() + shift * getScale());
    // The move may have fetched already. If the tile numbers lie close to the old fetch centre,
    // though, isNeedUpdate takes them for covered, and the new kingdom would never be asked for
    // its tiles.
    if (!m_fetchPending) refetch();
    onShowMapMask();

    // Fingers that hold the map take hold of it anew.
    auto* viewport = view->getViewport();
    viewport->setIsScrollBegan(false);
    // The zoom centre is a place on the map. The map moves by the shift, so the centre goes the
    // other way to stay under the fingers.
    viewport->setNSZoomCenter(viewport->getNSZoomCenter() - shift);
}

void DynamicTiledMap::centreGround(Vec2 tile) {
    showAround(tile, cornerOfKingdom());
    if (m_neighbourMapNode) m_neighbourMapNode->showAround(tile, cornerOfKingdom());
}

void DynamicTiledMap::onShowMapMask() {
    if (auto* view = WorldMapView::instance()) KingdomMasks::show(*view->layers().m_maskLayerNode);
}

// Fetching

void DynamicTiledMap::updateDynamicMap(Vec2 tile) {
    logDebug("DynamicTiledMap::updateDynamicMap");
    if (tile.x < 0 || tile.y < 0) refetch();
    else fetch(tile, FetchType::AroundPoint, player().currentServerId);
}

void DynamicTiledMap::refetch() {
    centreGround(m_fetchCentre);
    fetch(m_fetchCentre, FetchType::Reload, player().currentServerId);
    fetchBorders();
}

void DynamicTiledMap::refetchLater() {
    constexpr float shortest = 2, longest = 60;
    constexpr double peace = 30;
    // Further failures during a pause neither lengthen it nor start a second one.
    if (Scheduler::shared().isScheduled(this, &DynamicTiledMap::endPause)) return;
    bool failsAgain = Clock::shared().frameTime() - m_pauseEndedAt < peace;
    // Failures that come within 30 seconds after a pause double it: 2, 4, 8, 16, 32, then 60
    // instead of 64. After a longer quiet spell it starts at 2 again.
    m_pause = failsAgain ? std::clamp(2 * m_pause, shortest, longest) : shortest;
    scheduleOnce(&DynamicTiledMap::endPause, m_pause);
}

void DynamicTiledMap::endPause(float) {
    // Noted before the new fetch, so that refetchLater can measure how soon that one fails.
    m_pauseEndedAt = Clock::shared().frameTime();
    refetch();
}

bool DynamicTiledMap::fillsWindow(Vec2 tile, int kingdom) const {
    // Both tiles are brought onto the map first, because fetch sends them that way: a centre of
    // (-3, 10) was asked for as (0, 10).
    return kingdom == player().currentServerId && isCovered(withinMap(tile), withinMap(m_fetchCentre));
}

void DynamicTiledMap::updataBoderMap(Vec2 tile, int kingdom) { fetch(tile, FetchType::Reload, kingdom); }

void DynamicTiledMap::fetchBorders() {
    auto [right, top] = windowSize();
    std::map<int, Vec2> tileByKingdom;
    // A kingdom seen in several corners is asked for once, around the tile of the last such
    // corner.
    for (Vec2 corner : {Vec2{0, 0}, {0, top}, {right, top}, {right, 0}}) {
        int kingdom = getServerIdByViewPoint(toNode(corner));
        if (isOpenKingdom(kingdom) && kingdom != player().currentServerId)
            tileByKingdom[kingdom] = getTilePointByViewPoint(toNode(corner));
    }
    for (auto [kingdom, tile] : tileByKingdom) {
        // A request that still waits for this kingdom is out of date, whether the new one is sent
        // now or queued.
        std::erase_if(world().borderRequests, [kingdom](auto& request) { return request.kingdom == kingdom; });
        if (world().getisAsyEnd()) updataBoderMap(tile, kingdom);
        else world().borderRequests.push_back({kingdom, tile});
    }
}

void DynamicTiledMap::fetch(Vec2 tile, FetchType type, int kingdom) {
    auto* view = WorldMapView::instance();
    if (!view || player().uid.empty()) return;
    if (!isOpenKingdom(kingdom)) {
        logDebug("cmdSid::{} serverMax::{}", kingdom, state().serverMax);
        // No command goes out for such a kingdom. The flag is raised at once, as fetchBorders
        // queues its requests while it is down.
        return world().setisAsyEnd(true);
    }
    logDebug("send WorldCmd");
    int64_t now = Clock::shared().wallTime() / 1000;
    if (fillsWindow(tile, kingdom)) {  // other tiles neither outdate what the window waits for nor stand in for it
        view->m_requestTime = now;
        view->m_needReload = true;
    }
    if (type == FetchType::Reload) view->overlay().showLoading(true);
    // centreOn and crossInto clear this before they move the map and read it afterwards.
    m_fetchPending = true;
    (new WorldCommand(withinMap(tile), now, type, kingdom))->sendAndRelease();
}
