#pragma once

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/ui/hints/Hints.h"

/// Whether the lord's level opens a feature. If not, the player is told which one does, in the words of a text key.
inline bool checkLevel(const std::string& feature, std::string_view refusal) {
    if (hasLevelFor(feature)) return true;
    CCCommonUtils::flyWarning(textFor(refusal, std::to_string(levelNeededFor(feature))));
    return false;
}
