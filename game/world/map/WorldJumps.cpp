/*
 * Closes all popups, then moves the map to a tile if there is a map, or else opens the world scene
 * at that tile.
 */
#include "game/world/map/WorldJumps.h"

#include "game/app/SceneController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

void goToTile(int index, int kingdom) {
    PopupViewController::getInstance()->removeAllPopupView();
    if (auto* map = WorldMapView::instance()) map->gotoTilePoint(WorldController::getInstance()->getPointByIndex(index), kingdom);
    else SceneController::getInstance()->gotoScene(SceneController::World, false, true, index);
}

void goToTileAndOpen(int index, int kingdom) {
    // Set first, so that it is in place before the jump can set off a fetch.
    WorldController::getInstance()->openTileIndex = index;
    goToTile(index, kingdom);
}
