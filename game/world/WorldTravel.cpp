/*
 * Brings the player to the world map in one of two ways: a map view that exists already is moved,
 * otherwise the scene changes to the world with the tile as its target. goToWorldTile makes this
 * choice for openWorldTile and openWorldTileAtHome; enterWorldAt makes it itself, to note a first
 * visit before the scene changes.
 */
#include "game/world/WorldTravel.h"

#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

void openWorld(int index, int mapType) {
    scenes().gotoScene({.id = SceneController::World, .target = index, .mapType = mapType});
}

void showOwnMap() {
    popups().removeAllPopupView();
    auto* map = WorldMapView::instance();
    if (!map) openWorld();
    else if (!player().isInSelfServer()) map->goHome();
}

void openWorldIn(int kingdom, int index) {
    int mapType = WorldGeometry::getMapTypeOf(kingdom);
    scenes().gotoScene({.id = SceneController::World, .target = index, .mapType = mapType, .kingdom = kingdom});
}

void enterWorldAt(int index) {
    if (WorldMapView::instance()) return goToWorldTile(index);
    popups().removeAllPopupView();
    // The flag is kept on the device under the player's uid, so each player on it passes here
    // once.
    if (auto key = player().uid + "isFirstPop"; !deviceStore().flag(key)) {
        world().forgetsFirstVisit = true;
        remember(key, true);
    }
    openWorld(index);
}

void goToWorldTile(int index, int kingdom) {
    popups().removeAllPopupView();
    if (auto* map = WorldMapView::instance()) map->gotoTilePoint(world().getPointIn(kingdom, index), kingdom);
    else openWorldIn(kingdom, index);
}

void openWorldTile(int index, int kingdom) {
    // Set before the travel, so that the map finds it however soon it fetches the tile.
    world().openTileIndex = index;
    goToWorldTile(index, kingdom);
}

void openWorldTileAtHome(int index) {
    if (state().isCrossFight) CCCommonUtils::flyWarning(textFor(Text::placeLiesAtHome));
    else openWorldTile(index);
}
