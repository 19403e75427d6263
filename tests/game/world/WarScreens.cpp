/*
 * Lists the war and treasure screens of the world map, with a way to open each and, where needed,
 * the scene and preparation it requires. The openers are functions because tiles can be fetched
 * only once a game is running, not while the table is being built.
 */
#include "game/world/commands/MarchCommands.h"
#include "game/world/model/WorldCityInfo.h"
#include "game/world/model/WorldGeometry.h"
#include "game/world/popups/TipsWithPicView.h"
#include "game/world/popups/TreasureMapView.h"
#include "game/world/throne/WarBuildInfoPopUpView.h"
#include "game/world/throne/WarNoticeInfoView.h"
#include "game/world/throne/ZodiacAllInfoPopUpView.h"
#include "game/world/throne/ZodiacTile.h"
#include "game/world/WorldController.h"
#include "host/server/world/Place.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/TileTaps.h"

using namespace engine;
using namespace Tiles;

namespace {

ScreenSetting onMap(ScreenStep prepare = {}) { return {.scene = SceneController::World, .prepare = std::move(prepare)}; }

template <class Menu>
ScreenStep openMenuAt(int index) {
    // The index is captured by value, as the step runs long after this function has returned.
    return [index] {
        Menu::create(fetchedTile(index));  // it places itself when the server has told it more
        PlayedGame::pass(1);
    };
}

void openThrone(const char* tab = nullptr) {
    auto* view = WarBuildInfoPopUpView::create(fetchedTile(Place::middleOf(1).index()));
    openPopup(view);
    if (!tab) return;
    // Gives the popup time to open before its button is looked for and tapped.
    PlayedGame::pass(0.4f);
    PlayedGame::tap(view->find<Node>(tab));
}

// Puts an army on the wood tile, so the popup opened afterwards has gathering to show. The skipped
// 90 seconds cover the march there.
void gather() {
    (new WorldMarchCommand({.point = wood, .soldiers = recordOf({{"107001", 200}})}))->sendAndRelease();
    PlayedGame::pass(0.1f);
    PlayedGame::skip(90);
}

void openTreasureMap() {
    constexpr int colour = 2, treasureMap = 200043;
    openPopup(TreasureMapView::create(colour, treasureMap));
}

// An entry has a name, an opener and optional settings. A suffix such as "_battles" marks another
// state of the same view. Screens opened straight on the map name closeTilePanels as their way to
// close, since tile menus belong to the map's panels. TipsWithPicView passes gather as its
// preparation, which must come before the opener.
const Screens screens{
    {"WarThroneTile", [] { tapTile(WorldGeometry::thronePoint); }, {.scene = SceneController::World, .close = closeTilePanels}},
    {"ZodiacTile", openMenuAt<ZodiacTile>(palace), {.scene = SceneController::World, .close = closeTilePanels}},
    {"WarBuildInfoPopUpView", [] { openThrone(); }, onMap()},
    {"WarBuildInfoPopUpView_battles", [] { openThrone("m_historyBtn"); }, onMap()},
    {"WarBuildInfoPopUpView_kings", [] { openThrone("m_kingRecordBtn"); }, onMap()},
    {"WarNoticeInfoView", [] { openPopup(WarNoticeInfoView::create()); }},
    {"TrebuchetView", [] { openPopup(TrebuchetView::create(TrebuchetInfo{})); }},
    {"ZodiacAllInfoPopUpView", [] { openPopup(ZodiacAllInfoPopUpView::create()); }},
    {"ZodiacAllInfoPopUpView_rules", [] { openPopup(ZodiacAllInfoPopUpView::create(true, true)); }},
    {"TipsWithPicView", [] { openPopup(TipsWithPicView::create("Resource", fetchedTile(wood))); }, onMap(gather)},
    {"TipsWithSoldierView", [] { openPopup(TipsWithSoldierView::create()); }},
    {"TreasureMapView", openTreasureMap},
};

}  // namespace
