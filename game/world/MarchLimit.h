#pragma once

#include "game/world/WorldController.h"

/// Whether one more march may leave. If not, the player is told what would allow it.
inline bool checkFreeMarch() {
    int most = WorldController::getMaxMarchCount();
    if (world().getCurrentMarchCount() < most) return true;
    WorldController::showMarchAlert(most);
    return false;
}
