/*
 * Lists screens of the world map with the way to open each. An entry can also name the scene it
 * needs, a step to prepare it and its own way to close.
 */
#include "tests/game/screens/Screens.h"
#include "game/unopened/world/popups/VillageTileInfoPopUpView.h"
#include "game/unopened/world/popups/WorldPopupOnceView.h"
#include "game/unopened/world/throne/TrebuchetTile.h"
#include "game/unopened/world/villages/VillagePopView.h"
#include "game/unopened/world/villages/VillageResourceView.h"
#include "game/world/WorldController.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/TileTaps.h"

using namespace Tiles;

namespace {

// The village's tile is read with at, which throws if the map does not hold it, so the view first
// looks there.
const Screens screens{
    {"WorldPopupOnceView", [] { openPopup(WorldPopupOnceView::create()); }, {.scene = SceneController::World}},
    {"VillageTileInfoPopUpView",
     [] { openPopup(VillageTileInfoPopUpView::create(world().tiles.at(ownVillage))); },
     {.scene = SceneController::World, .prepare = [] { lookAtTile(ownVillage); }}},
    {"VillagePopView", [] { openFullView(VillagePopView::create()); }},
    {"VillageResourceView", [] { openFullView(VillageResourceView::create(ownVillage)); }},
    {"TrebuchetTile",
     [] {
         // This one is not opened as a popup, so its entry brings its own closing function.
         TrebuchetTile::create(fetchedTile(trebuchet));
         PlayedGame::pass(1);
     },
     {.scene = SceneController::World, .close = closeTilePanels}},
};

}  // namespace
