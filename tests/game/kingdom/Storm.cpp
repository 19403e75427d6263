/*
 * Defines one random deed for a kingdom: a roll from 0 to 3 appoints, removes, favours a resource
 * or posts a gift, and hands back the result of sending.
 */
#include "game/kingdom/KingdomCommands.h"
#include "tests/game/app/Lords.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Whim rule("rules the kingdom", [](Dice& dice) {
    // Shared by both cases, so a removal can follow an appointment to the same office.
    constexpr int office = 216001;
    switch (dice.below(4)) {
        case 0: return KingdomExecCommand::appoint(edda, office)->sendAndRelease();
        case 1: return KingdomExecCommand::remove(edda, office)->sendAndRelease();
        case 2: return KingdomExecCommand::favourResource(dice.below(4))->sendAndRelease();
        default: return (new KingsGiftPostCommand(osmund, 1, "Osmund"))->sendAndRelease();
    }
});

}  // namespace
