/*
 * Registers a whim that wishes for a random resource, with random gold.
 */
#include "game/unopened/buildings/pool/WishCommands.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Whim wish("wishes", [](Dice& dice) { (new SacrificeBuyCommand(dice.below(5), dice.below(2), 1))->sendAndRelease(); });

}  // namespace
