/*
 * Names the screens of the world map and tells how each is brought about. An entry pairs a name
 * with a function that opens the screen and with settings for the scene it starts from and the way
 * it is closed. The menus and dialogs are filled by hand with fixed labels and buttons that do
 * nothing, so their look does not depend on the rules for real tiles.
 */
#include "game/models/GlobalData.h"
#include "game/world/tiles/BaseTileInfo.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/TileTaps.h"

using namespace engine;

namespace {

// For screens that need the map to be open already. The plain map below goes there itself and so
// sets only how to close.
const ScreenSetting onMap{.scene = SceneController::World, .close = closeTilePanels};

// Looks at the city first, so that its tile is loaded before it is taken from the map's tiles.
WorldCityInfo& ownCity() {
    lookAtTile(world().ownCityPoint);
    return world().tiles[world().getOwnCityIndex()];
}

/// A menu or dialog about a tile that is given its title here: usually each kind writes its own.
template <class Panel>
struct Titled : Panel {
    using Panel::Panel, Panel::m_title;
};

void openFullRing() {
    using enum TileButtonState;
    auto* menu = make<Titled<NewBaseTileInfo>>(ownCity());
    menu->init();
    menu->m_title->setString("Rowena");
    // Seven buttons with empty actions. finishButtons() closes the row after the loop, so no
    // button has to be flagged as the last.
    constexpr std::pair<const char*, TileButtonState> buttons[] = {
        {"Lord", Profile},        {"Scout", Scout}, {"Attack", Attack},  {"Rally", Rally},
        {"Reinforce", Reinforce}, {"Trade", Tax},   {"Details", Details}};
    for (auto [label, state] : buttons) menu->setNewButtonNSC(label, state, [] {});
    menu->finishButtons();
    menu->addToParent();
}

void openTileDialog() {
    auto* dialog = make<Titled<BaseTileInfo>>(ownCity());
    dialog->init(true);
    dialog->m_title->setString("Rowena's city");
    dialog->setButtonCount(3, true);
    // Buttons are numbered from 1, and the count set above has to match the three names.
    for (int number = 1; auto* name : {"Scout", "Rally", "Attack"}) dialog->setButtonName(number++, name);
    WorldMapView::instance()->panels().addPopupView(dialog);
}

void lookFromAfar(Vec2 tile) {
    WorldMapView::instance()->getMap()->setScale(0.6f);
    lookAtTile(tile);
}

// The border is seen from row 0, the edge towards kingdom 2, and the view abroad uses the
// coordinates of the player's own city in that kingdom.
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
    {"WorldMap_abroad",
     [] {
         lookAtTile({560, 640}, 2);
     },
     onMap},
    {"WorldTilePopUp", openFullRing, onMap},
    {"TileInfo", openTileDialog, onMap},
};

}  // namespace
