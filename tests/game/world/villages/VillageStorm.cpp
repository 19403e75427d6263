/*
 * Lets random play include villages and checks that game and server still agree on them. The
 * agreement writes yield and last inspection of each village into two ledgers, one filled from the
 * game and one from the server's player. The two whims are the random actions that can change or
 * show these values.
 */
#include "game/buildings/BuildingCommands.h"
#include "game/world/villages/Village.h"
#include "game/world/villages/VillageActions.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Settlements.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

const Agreement villages([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto& village : Village::all()) {
        // Labels and keys must be spelt as in the server's loop below, or the entries of the two
        // ledgers don't pair up.
        inGame.note("yield of the village", std::to_string(village.tile()), village.record().starNum);
        inGame.note("inspection of the village", std::to_string(village.tile()), int64_t(village.record().lastDetectTime));
    }
    for (auto& village : villagesOf(*server.player())) {
        onServer.note("yield of the village", village->text("worldPointId"), village->integer("starNum"));
        onServer.note("inspection of the village", village->text("worldPointId"), village->integer64("lastDetectTime"));
    }
});

const Whim manage("opens a village's buildings", [](Dice&) {
    // The loop returns in its first round: it picks the first village, and does nothing when there
    // is none.
    for (auto& village : Village::all()) return VillageActions::manage(village);
});

const Whim tend("inspects a village, or changes its yield", [](Dice& dice) {
    for (auto& village : Village::all()) {
        if (dice.percent(50)) return VillageActions::inspect(village);
        return (new FunChangeResCommand(village.record().uuid, 1 + dice.below(4)))->sendAndRelease();
    }
});

}  // namespace
