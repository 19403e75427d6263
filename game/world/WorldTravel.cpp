#include "game/world/WorldTravel.h"

#include "game/app/SceneController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

void goToWorldTile(int index, int kingdom) {
    popups().removeAllPopupView();
    auto* map = WorldMapView::instance();
    // In a fight between kingdoms the player's city stands on a map of its own.
    bool isOnOtherMap = kingdom == ownKingdom() && world().mapType != WorldGeometry::getMapTypeByDefault();
    if (map && !isOnOtherMap) map->gotoTilePoint(world().getPointByIndex(index), kingdom);
    else scenes().gotoScene(SceneController::World, false, true, index);
}

void openWorldTile(int index, int kingdom) {
    world().openTileIndex = index;
    goToWorldTile(index, kingdom);
}
