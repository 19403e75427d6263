#include "game/world/WorldTravel.h"

#include "game/app/SceneController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

void goToWorldTile(int index, int kingdom) {
    PopupViewController::getInstance()->removeAllPopupView();
    if (auto* map = WorldMapView::instance()) map->gotoTilePoint(WorldController::getInstance()->getPointByIndex(index), kingdom);
    else SceneController::getInstance()->gotoScene(SceneController::World, false, true, index);
}

void openWorldTile(int index, int kingdom) {
    WorldController::getInstance()->openTileIndex = index;
    goToWorldTile(index, kingdom);
}
