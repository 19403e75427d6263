#include "game/world/WorldTravel.h"

#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/models/State.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

void openWorld(int index, int mapType) { scenes().gotoScene(SceneController::World, false, true, index, mapType); }

void enterWorldAt(int index) {
    if (auto key = player().uid + "isFirstPop"; !deviceStore().flag(key)) {
        world().forgetsFirstVisit = true;
        remember(key, true);
    }
    openWorld(index);
}

void goToWorldTile(int index, int kingdom) {
    popups().removeAllPopupView();
    auto* map = WorldMapView::instance();
    // In a fight between kingdoms the player's city stands on a map of its own.
    bool isOnOtherMap = kingdom == ownKingdom() && world().mapType != WorldGeometry::getMapTypeByDefault();
    if (map && !isOnOtherMap) map->gotoTilePoint(world().getPointByIndex(index), kingdom);
    else openWorld(index);
}

void openWorldTile(int index, int kingdom) {
    world().openTileIndex = index;
    goToWorldTile(index, kingdom);
}
