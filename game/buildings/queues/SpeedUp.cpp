/*
 * Decides which items hasten which work, and stops a speed-up that has nothing left to shorten.
 */
#include "game/buildings/queues/SpeedUp.h"

#include "game/base/LocalController.h"
#include "game/models/items/ToolInfo.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/hints/Hints.h"

// Building takes items of type2 7 and 1, but Marches only those of 2: the general kind helps
// neither marches nor the VIP time.
bool SpeedUp::fits(const ToolInfo& item, int kind) {
    bool isWork = kind != Marches && kind != VipTime;
    return item.type == ToolType::SpeedUp && (item.type2 == kind || (isWork && item.type2 == All));
}

bool SpeedUp::tellIfNotNeeded(double secondsLeft) {
    if (secondsLeft <= 0) CCCommonUtils::flyWarning(textFor(Text::nothingToSpeedUp));
    return secondsLeft <= 0;
}
