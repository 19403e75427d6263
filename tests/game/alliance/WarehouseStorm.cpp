/*
 * Notes the warehouse's load and today's stored load in two ledgers, the game's and the server's,
 * under the same labels so that they can be compared, and adds a whim that opens the warehouse.
 */
#include "game/alliance/territory/details/TerritoryWarehouseView.h"
#include "game/models/State.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/answers/marches/Army.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/world/Places.h"

using namespace Tiles;

namespace {

const Agreement stored([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    int64_t load = 0;
    // The game keeps one weighted total but the server an amount for each resource, so each amount
    // is multiplied by its weight first.
    for (int type = Resource::Wood; type <= Resource::Food; ++type)
        load += server.kept("warehouse").integer64(type) * weightOf(server, type);
    inGame.note("load in the warehouse", state().territoryStorageTotal);
    onServer.note("load in the warehouse", load);
    inGame.note("load stored today", state().territoryStorage);
    onServer.note("load stored today", server.player()->integer64("storage"));
});

const Whim visitWarehouse("goes to the warehouse",
                          [](Dice& dice) { openFullView(TerritoryWarehouseView::create(warehouse, dice.percent(50))); });

}  // namespace
