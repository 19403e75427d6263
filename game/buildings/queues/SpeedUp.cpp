#include "game/buildings/queues/SpeedUp.h"

#include "game/base/LocalController.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/hints/Hints.h"

bool SpeedUp::checkNeeded(double secondsLeft) {
    if (secondsLeft <= 0) CCCommonUtils::flyWarning(textFor(Text::nothingToSpeedUp));
    return secondsLeft > 0;
}
