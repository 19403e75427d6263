#include "engine/widgets/Slider.h"
#include "game/alliance/territory/details/TerritoryInfoDetailView.h"
#include "game/alliance/territory/details/TerritoryInformationView.h"
#include "game/alliance/territory/details/TerritoryResourceDetailView.h"
#include "game/alliance/territory/details/TerritoryResourceInfoView.h"
#include "game/alliance/territory/details/TerritoryWarehouseDetailView.h"
#include "game/alliance/territory/details/TerritoryWarehouseView.h"
#include "game/base/News.h"
#include "game/models/GlobalData.h"
#include "game/world/commands/MarchCommands.h"
#include "tests/game/alliance/TerritoryDetails.h"
#include "tests/game/screens/Screens.h"

using namespace RavenTile;

namespace {

/// With the row open that a news names.
template <class View>
ScreenEntry detailOf(const char* name, int index, const char* news = "", const char* row = "") {
    return {name,
            [=](PlayedGame& game) {
                openFullView(View::create(fetchedTile(index)));
                game.pass(0.3f);
                post(news, engine::boxed(row));
            },
            {.scene = SceneController::World}};
}

void showBuilders(PlayedGame& game) {
    setMembership(game.server, game.server.uid(), "al_ravens", GlobalData::shared()->playerInfo.allianceInfo.rank = 5);
    update(*Territory(game.server, 1).on(fortress), *recordOf({{"stat", 1}, {"curDef", 4000}}));
    auto uuid = stationAlly(game.server, fortress).uuid();
    openFullView(TerritoryInfoDetailView::create(fetchedTile(fortress)));
    game.pass(0.3f);
    post("msg_territory_info_detail_cell_click", engine::boxed(uuid));
}

void showGathering(PlayedGame& game) {
    (new WorldMarchCommand({.point = mine, .soldiers = recordOf({{"107001", 500}})}))->sendAndRelease();
    game.pass(0.2f);
    game.skip(300);
    tapTile(WorldController::getInstance()->getPointByIndex(mine));
    closeTilePanels();
    openFullView(TerritoryResourceDetailView::create(fetchedTile(mine)));
}

void showMineInBrief() {
    tapTile(WorldController::getInstance()->getPointByIndex(mine));  // its menu asks for the stock
    closeTilePanels();
    openPopup(TerritoryResourceInfoView::create(*WorldController::getInstance()->findTile(mine)));
}

void showStoring(PlayedGame& game) {
    auto* view = TerritoryWarehouseView::create(warehouse, true);
    openFullView(view);
    game.pass(0.6f);
    game.tap(firstShown<engine::Slider>());
    view->updateTradeData(true);
    view->playResourceAni();
}

const ScreenSetting onMap{.scene = SceneController::World};

const Screens details{
    {"TerritoryDetail_builders", showBuilders, onMap},
    detailOf<TerritoryInfoDetailView>("TerritoryDetail_banner", banner),
    detailOf<TerritoryInformationView>("TerritoryDetail_tower", tower, "msg_territory_tower_detail_cell_click", "100000136"),
    {"TerritoryDetail_mine", showGathering, onMap},
    {"TerritoryDetail_mineInBrief", showMineInBrief, onMap},
    detailOf<TerritoryWarehouseDetailView>("TerritoryDetail_warehouse", warehouse, "msg_warehouse_detail_cell_click",
                                           "100000102"),
    {"TerritoryDetail_store", showStoring, onMap},
    {"TerritoryDetail_withdraw", [] { openFullView(TerritoryWarehouseView::create(warehouse, false)); }, onMap},
};

}  // namespace
