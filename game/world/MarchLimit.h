#pragma once

#include "game/world/WorldController.h"

/// Whether no further march may leave. The player is told then what would allow it.
inline bool tellIfNoMarchIsFree() {
    int most = WorldController::getMaxMarchCount();
    if (world().getCurrentMarchCount() < most) return false;
    WorldController::showMarchAlert(most);
    return true;
}
