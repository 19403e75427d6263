/*
 * Offers only the details in times of peace and leaves other phases to ThroneTile.
 */
#include "game/unopened/world/throne/TrebuchetTile.h"

#include "game/texts/world/Wars.h"

using enum TileButtonState;

std::vector<TileMenu::Choice> TrebuchetTile::buttonsIn(Phase phase) const {
    if (phase == Phase::Peace) return {{Details, Text::seatDetails}};
    return ThroneTile::buttonsIn(phase);
}
