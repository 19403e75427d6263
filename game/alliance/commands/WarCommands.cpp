/*
 * Chooses the tile to send as the alliance's rally point and confirms a sent order to the leader.
 */
#include "game/alliance/commands/WarCommands.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/ui/hints/Hints.h"

int AllianceMarkLineCommand::markFor(int tileIndex, int mainIndex) {
    int marked = ownAlliance().rallyPoint;
    // With the mark at 500, a tap on tile 501 of an object whose mainIndex is 500 gives 0.
    if (marked > 0 && (marked == tileIndex || marked == mainIndex)) return 0;
    return mainIndex >= 1 ? mainIndex : tileIndex;
}

void AllianceOrderCommand::handleSuccess(engine::Dictionary*) { CCCommonUtils::flyWarning(textFor(Text::allianceOrderSent)); }
