/*
 * Brings the local picture of the world map up to date when a push says that it has changed. Some
 * pushes carry no details that are used here and simply have the map fetched again; others change
 * a single known tile or its holder, or hand their data to the map view or the world state. Tiles
 * and holders that are not known are passed over.
 */
#include "game/world/pushes/MapPushes.h"

#include "game/app/SceneController.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/troops/MilitiaCall.h"
#include "game/world/HomeWatch.h"
#include "game/world/MapUpdates.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// What is known of the lord who holds a tile; null for nothing.
PlayerTileInfo* holderAt(const WorldCityInfo* tile) { return tile ? findIn(world().playerTiles, tile->playerName) : nullptr; }

// Protection is stored with the lord, not with the tile, so the tile serves to find its holder by
// name. The push counts in seconds and the record in milliseconds: 5 becomes 5000. The record is
// changed before the view gets the tile again.
void protectVillages(const Dictionary* params) {
    auto* tile = findTileAtHome(params->integer("i"));
    auto* holder = holderAt(tile);
    if (!holder) return;
    holder->villageProtectEndTime = params->number("pt_resource") * 1000;
    if (auto* view = WorldMapView::instance()) view->createCity(*tile);
}

}  // namespace

void WorldRefreshPush::handleResponse(Dictionary*) { refetchMap(); }

void WorldRelicFinishPush::handleResponse(Dictionary*) { refetchMap(); }

void WorldAddItemPush::handleResponse(Dictionary*) { refetchMap(); }

void WorldAllianceRefreshPush::handleResponse(Dictionary*) {
    // Away from the world map nothing is fetched, and nobody is told that it was.
    if (!isInWorld() || !WorldMapView::instance()) return;
    refetchMap();
    post(News::allianceMapRefetched);
}

void WorldRelicUpdatePush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    if (auto* tile = findTileAtHome(params->integer("id"))) tile->endTime = params->number("rt");
}

void WorldCrashPush::handleResponse(Dictionary*) {
    scenes().gotoScene(SceneController::City);
    homeWatch().onDrivenOff();
}

void WorldTrebuchetAttPush::handleResponse(Dictionary* message) {
    if (auto* view = openMapOfHome()) view->trebuchetAttack(message->dictionary("params"));
}

void WorldActivityPush::handleResponse(Dictionary* message) { world().updateWorldActivityTime(message->dictionary("params")); }

void WorldMilitiamanPush::handleResponse(Dictionary* message) {
    // The news goes out only if the reading reports success.
    if (MilitiaCall::read(message->dictionary("params"))) post(News::militiaChanged);
}

void MillitamanPush::handleResponse(Dictionary* message) {
    message->dictionary("params")->readIfPresent("lastMilitiaManTime", world().lastMilitiaTime);
}

void WorldProtectUpdatePush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // The city's time is set first, so that both times are in place when protectVillages hands the
    // tile to the view.
    if (auto* holder = holderAt(findTileAtHome(params->integer("i")))) holder->protectEndTime = params->number("pt") * 1000;
    protectVillages(params);
}

void WorldResourceProtectUpdatePush::handleResponse(Dictionary* message) { protectVillages(message->dictionary("params")); }
