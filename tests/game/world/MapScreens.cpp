#include "game/models/GlobalData.h"
#include "game/world/tiles/BaseTileInfo.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/TileTaps.h"

using namespace engine;

namespace {

const ScreenSetting onMap{.scene = SceneController::World, .close = closeTilePanels};

WorldCityInfo& ownCity() {
    lookAtTile(world().ownCityPoint);
    return world().tiles[world().getOwnCityIndex()];
}

void openFullRing() {
    using enum TileButtonState;
    auto* menu = make<NewBaseTileInfo>(ownCity());
    menu->init();
    for (auto state : {PlayerInfo, Scout, Attack, Rally, Reinforce, Tax, Details})
        menu->setNewButtonNSC("Reinforce", state, [] {});
    menu->finishButtons();
    menu->addToParent();
}

void openTileDialog() {
    auto* dialog = make<BaseTileInfo>(ownCity());
    dialog->init(true);
    dialog->setButtonCount(3, true);
    for (int number = 1; auto* name : {"Scout", "Rally", "Attack"}) dialog->setButtonName(number++, name);
    WorldMapView::instance()->panels().addPopupView(dialog);
}

void lookFromAfar(Vec2 tile) {
    WorldMapView::instance()->getMap()->setScale(0.6f);
    lookAtTile(tile);
}

const Screens worldMap{
    {"WorldMap", [] { scenes().gotoScene(SceneController::World); }, {.close = closeTilePanels}},
    {"WorldMap_pond",
     [] {
         lookFromAfar({568, 628});
     },
     onMap},
    {"WorldMap_border",
     [] {
         lookFromAfar({600, 0});
     },
     onMap},
    {"WorldTilePopUp", openFullRing, onMap},
    {"TileInfo", openTileDialog, onMap},
};

}  // namespace
