/*
 * Names the views in which soldiers are chosen, for marches, a rally and saved formations, each
 * with the step that opens it and any setting it needs.
 */
#include "game/troops/march/BattleView.h"
#include "game/troops/march/Formation.h"
#include "game/troops/march/MarchFormationView.h"
#include "game/world/WorldController.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/TileTaps.h"

using namespace Tiles;

namespace {

// Opens the view the way the world does, through openMarchDeploy, and looks at the player's own
// city on the map beforehand. The tile is captured by value, since the step runs later.
ScreenEntry marchTo(const char* name, int tile) {
    return {name,
            [tile] { world().openMarchDeploy({.point = tile, .ownerFlag = 0}); },
            {.scene = SceneController::World, .prepare = [] { lookAtTile(world().ownCityPoint); }}};
}

// Creates the view directly with a rally's order, whose room is 300 soldiers.
void joinRally() {
    openFullView(BattleView::create({.point = giant,
                                     .type = MethodRallyJoin,
                                     .team = "team",
                                     .maxSoldiers = 300,
                                     .rallyTargetType = WorldCityType::WildMonster}));
}

const Screens screens{
    marchTo("BattleView", wood),
    marchTo("BattleView_monster", wolf),
    marchTo("BattleView_relic", relic),
    {"BattleView_rally", joinRally},
    {"MarchFormationView_newcomer", [] { openFullView(MarchFormationView::create(1)); }, {.player = PlayedGame::newcomer}},
    {"MarchFormationView",
     [] { openFullView(MarchFormationView::create(2)); },
     {.prepare =
          [] {
              // Saved beforehand, so that formation 2 opens with 550 soldiers instead of empty.
              Formation(2).save({{"107202", 200}, {"107101", 350}});
          }}},
};

}  // namespace
