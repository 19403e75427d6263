#include "game/alliance/commands/WarCommands.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/ui/hints/Hints.h"

int AllianceMarkLineCommand::markFor(int firstIndex, int secondIndex) {
    int marked = ownAlliance().rallyPoint;
    if (marked > 0 && (marked == firstIndex || marked == secondIndex)) return 0;
    return secondIndex >= 1 ? secondIndex : firstIndex;
}

void AllianceOrderCommand::handleSuccess(engine::Dictionary*) { CCCommonUtils::flyWarning(textFor(Text::allianceOrderSent)); }
