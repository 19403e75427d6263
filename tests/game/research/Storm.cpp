/*
 * Brings research into the storm tests: one object notes the levels and effects as the game and
 * the server hold them, the other makes a random move in the academy.
 */
#include "game/buildings/queues/QueueController.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement research([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    // A level below zero is noted as 0, so -1 becomes 0 while 3 stays 3.
    for (auto& [id, research] : state().scienceInfo.infos) inGame.note("research", id, std::max(research.level, 0));
    for (auto* research : entriesOf(server.player()->array("science")))
        onServer.note("research", research->integer("itemId"), research->integer("level"));
    for (auto [effect, value] : state().scienceEffect) inGame.note("researched effect", effect, int(value));
    auto* effects = server.player()->dictionary("effect");
    for (auto& effect : effects->keys()) onServer.note("researched effect", effect, effects->integer(effect));
});

const Whim study("researches, or hastens the academy", [](Dice& dice) {
    constexpr std::array roots{700100, 701100, 702100, 703100};
    constexpr int hourItem = 200204;
    auto* queue = queues().findBusy(QueueType::Research);
    // The dice come before the queue: in 30 of 100 cases a direct start is tried even while
    // research is running. Otherwise a busy queue is hastened, and a free one gets an ordinary
    // start.
    if (dice.percent(30)) academy().startDirResearchScience(*dice.oneOf(roots));
    else if (queue) academy().costCD(engine::intOf(queue->key), std::to_string(hourItem));
    else academy().startResearchScience(*dice.oneOf(roots), 0);
});

}  // namespace
