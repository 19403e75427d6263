/*
 * Lets random play include the trial. The `Agreement` notes what the game and the server each hold
 * under the same names, so that the two can be compared, and the `Whim` picks a next command that
 * fits the game's present state.
 */
#include "game/events/ActivityController.h"
#include "game/legacy/trial/TrialCommands.h"
#include "game/models/State.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

#include <fmt/ranges.h>

namespace {

// Inside the body `trial` is the game's state and hides the constant of the same name.
const Agreement trial([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    TrialState& trial = events();
    auto* record = server.player()->dictionary("trialField");
    noteBoth(inGame, onServer, "trial", record,
             {{"monster", engine::integerOf(trial.trialMonster)},
              {"rewardMonster", engine::integerOf(trial.trialRewardMonster)},
              {"blood", trial.trialBlood},
              {"freeAtk", trial.trialFreeAttacks},
              {"buyAtk", trial.trialBoughtAttacks},
              {"chargeAtkTimes", trial.trialChargeAttacks},
              {"freeTrial", trial.trialFreeStarts},
              {"buyTrial", trial.trialBoughtStarts}});
    // The game keeps the board as a list and the server as text, so the list is joined with the
    // server's separator: 0, 0, 1 becomes "0|0|1".
    inGame.note("trial's board", fmt::to_string(fmt::join(trial.trialScreen, "|")));
    onServer.note("trial's board", record->text("screen"));
});

const Whim fight("goes on with the trial", [](Dice& dice) {
    TrialState& trial = events();
    // The order of the checks matters: without a monster there is nothing to attack, and a waiting
    // chest is claimed before anything else is tried.
    auto next = [&]() -> CommandBase* {
        if (trial.trialMonster.empty()) return new TrialStartCmd(dice.below(3));
        if (!trial.trialRewardMonster.empty()) return new TrialRwdCmd;
        if (dice.percent(20)) return new TrialFinishCmd;
        if (trial.trialFreeAttacks == 0) return new TrialBuyCmd;
        // Tiles are numbered from 1, hence the added 1. A single tile is already a valid chain.
        return new TrialAtkCmd(recordOf({{"ids", std::to_string(1 + dice.below(16))}, {"gold", dice.below(2)}}));
    };
    next()->sendAndRelease();
});

}  // namespace
