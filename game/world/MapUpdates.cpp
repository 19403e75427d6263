/*
 * Carries news from replies and pushes into the shared world data, the open map and the alliance's
 * chat. Data are written before anyone is told of them, so a redraw or an announcement already
 * reads the new values. The refetching functions do nothing when no map is open.
 */
#include "game/world/MapUpdates.h"

#include "game/app/SceneController.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/chat/ChatController.h"
#include "game/models/State.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/HomeWatch.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

DynamicTiledMap* openMap() {
    auto* view = isInWorld() ? WorldMapView::instance() : nullptr;
    return view ? view->getMap() : nullptr;
}

}  // namespace

WorldCityInfo* findTileOf(int kingdom, int index) {
    auto* tile = world().findTile(index);
    // An index does not tell kingdoms apart, so a tile with the right number but from another
    // kingdom is refused.
    return tile && tile->serverId == kingdom ? tile : nullptr;
}

WorldMapView* openMapOfHome() { return player().isInSelfServer() ? WorldMapView::instance() : nullptr; }

void burnVillage(int index, double until) {
    if (!player().isInSelfServer()) return;  // the map learns of it on the way home
    // Kept even when there is no map to redraw.
    world().villageFireTimes[index] = until;
    if (auto* map = WorldMapView::instance()) map->redrawCityFire(index);
}

void refetchMap() {
    if (auto* map = openMap()) map->refetch();
}

void refetchMapAround(int index) {
    if (auto* map = openMap()) map->updateDynamicMap(world().getPointByIndex(index));
}

void moveOwnCity(int index) {
    if (index == world().getOwnCityIndex()) return;  // the reply and the push both tell of a move
    // Needs the city's old index, so it must run before ownCityPoint is overwritten. onPlaceTold
    // comes last, as it reads the new point.
    watchtower().forgetBoundFor(world().getOwnCityIndex());
    world().ownCityPoint = world().getPointIn(ownKingdom(), index);
    homeWatch().onPlaceTold();
}

void announceTile(int index, const std::string& textKey, const std::string& linkKey) {
    auto [x, y] = world().getPointIn(ownKingdom(), index);
    auto line = ChatLine::ofGame(ChatPost::Place, textKey.c_str(), std::to_string(int(x)), std::to_string(int(y)));
    if (state().isCrossFight) line.arguments->add(std::to_string(ownKingdom()));  // for allies at home
    chat().say(ChatChannel::Alliance, line.withHint(linkKey));
}
