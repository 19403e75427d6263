/*
 * Adds the dragons' village to the storm. The agreement notes the village once from the game's
 * state and once from the server's player, under the same names, so that the ledgers can be
 * compared; the whim gives the village random work to do.
 */
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/models/State.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement dragonVillage([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto& [key, building] : state().dragonBuildings) {
        inGame.note("building", key, fmt::format("level {}", building.level));
        inGame.note("work on building", key, building.state != BuildingState::Idle);
    }
    // The server's entries carry no key, so it is built from type and place to match the key that
    // the game uses.
    for (auto* building : entriesOf(server.player()->array("dragonBuilding")))
        onServer.note("building", dragonBuildings().getBuildKey(building->integer("itemId"), building->integer("pos")),
                      fmt::format("level {}", building->integer("level")));
    noteBoth(inGame, onServer, "resource", server.player()->dictionary("resource"),
             {{"dragonFood", state().resourceInfo.dragonFood}, {"dragonGold", state().resourceInfo.dragonGold}});
});

const Whim buildForDragons("has work done in the dragons' village", [](Dice& dice) {
    constexpr int firstFarmPlace = 17, gold = 500;
    auto* entry = dice.oneOf(state().dragonBuildings);
    if (!entry) return;
    int key = entry->first, place = firstFarmPlace + dice.below(3);
    // Running work is finished for gold. An idle building is upgraded for gold in 30% of the cases
    // and without it in 40% of the rest, which is 28%. The remaining 42% build a farm on the
    // chosen place or tear down what stands there.
    if (entry->second.state != BuildingState::Idle) dragonBuildings().costCD(key, "", gold);
    else if (dice.percent(30)) dragonBuildings().startUpFunBuild(key, gold, GoldMode::All);
    else if (dice.percent(40)) dragonBuildings().startUpFunBuild(key, 0, GoldMode::None);
    else if (dragonBuildings().getBuildIdByPos(place) == 0)
        dragonBuildings().startOpenFunBuild(DragonBuilding::Farm, place, 0, GoldMode::None);
    else dragonBuildings().startDestroyBuild(dragonBuildings().getBuildIdByPos(place));
});

}  // namespace
