/*
 * Lists the screens that show single alliance buildings in detail. An entry names the step that
 * opens the view, and may add a preparation that changes the world or moves the map beforehand,
 * and a step that opens a row or moves a slider afterwards. The buildings are looked up inside the
 * opening steps, since builtAt() throws until the map knows the tile.
 */
#include "engine/widgets/Slider.h"
#include "game/alliance/News.h"
#include "game/alliance/territory/details/TerritoryInfoDetailView.h"
#include "game/alliance/territory/details/TerritoryInformationView.h"
#include "game/alliance/territory/details/TerritoryResourceDetailView.h"
#include "game/alliance/territory/details/TerritoryWarehouseDetailView.h"
#include "game/alliance/territory/details/TerritoryWarehouseView.h"
#include "game/base/News.h"
#include "game/world/commands/MarchCommands.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/alliance/TerritoryDetails.h"
#include "tests/game/app/Lords.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/world/Places.h"

using namespace Tiles;

namespace {

/// The screen of a building, with the row open that a notification names.
template <class View>
ScreenEntry detailOf(const char* name, int index, const char* news = "", const char* row = "") {
    // The lambdas copy what they use because they run after this function has returned. The news
    // and the row are kept as bare pointers, so callers must pass strings that live as long as the
    // list.
    return {name,
            [=] { openFullView(View::create(builtAt(index))); },
            {.scene = SceneController::World,
             .prepare = [=] { lookAtTile(index); },
             .then =
                 [=](PlayedGame& game) {
                     game.pass(0.3f);
                     post(NewsName(news), engine::boxed(row));
                 }}};
}

void stationBuilder(PlayedGame& game) {
    takeRank(game.server, AllianceRank::Leader);
    auto* site = Territory(game.server, homeKingdom).on(fortress);
    if (!site) throw std::runtime_error("the fortress has been removed");
    // The fortress becomes unfinished before the ally sets out, so that his troops arrive as
    // builders. The map turns to it last.
    update(*site, *recordOf({{"stat", +Territory::Unfinished}, {"curDef", 4000}}));
    stationAlly(game.server, fortress);
    lookAtTile(fortress);
}

void openBuildersRow(PlayedGame& game) {
    game.pass(0.3f);
    // Relies on stationBuilder having run: at(0) needs at least one staying march that isn't the
    // player's.
    auto builder = March::where(game.server, [](auto& march) { return march.isStaying() && !march.isOwn(); }).at(0);
    post(News::garrisonTapped, engine::boxed(builder.uuid()));
}

void gather(PlayedGame& game) {
    (new WorldMarchCommand({.point = mine, .soldiers = recordOf({{"107001", 500}})}))->sendAndRelease();
    game.pass(0.2f);
    // The 300 seconds give the march time to reach the mine before its menu asks for the stock.
    game.skip(300);
    openMinesMenu();
}

void chooseWhatToStore(PlayedGame& game) {
    auto* view = game.front<TerritoryWarehouseView>();
    game.pass(0.6f);
    game.tap(shown<engine::Slider>());
    view->updateTradeData(true);
    view->playResourceAni();
}

const ScreenSetting onMap{.scene = SceneController::World};

// Entries written out in full need a preparation or a following step of their own, or a create()
// that takes an index instead of a tile.
const Screens details{
    {"TerritoryDetail_builders",
     [] { openFullView(TerritoryInfoDetailView::create(builtAt(fortress))); },
     {.scene = SceneController::World, .prepare = stationBuilder, .then = openBuildersRow}},
    detailOf<TerritoryInfoDetailView>("TerritoryDetail_banner", banner),
    detailOf<TerritoryInformationView>("TerritoryDetail_tower", tower, "msg_territory_tower_detail_cell_click", alruna),
    {"TerritoryDetail_mine",
     [] { openFullView(TerritoryResourceDetailView::create(builtAt(mine))); },
     {.scene = SceneController::World, .prepare = gather}},
    detailOf<TerritoryWarehouseDetailView>("TerritoryDetail_warehouse", warehouse, "msg_warehouse_detail_cell_click", osmund),
    {"TerritoryDetail_store",
     [] { openFullView(TerritoryWarehouseView::create(warehouse, true)); },
     {.scene = SceneController::World, .then = chooseWhatToStore}},
    {"TerritoryDetail_withdraw", [] { openFullView(TerritoryWarehouseView::create(warehouse, false)); }, onMap},
};

}  // namespace
