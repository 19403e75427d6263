#pragma once

#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/models/GlobalData.h"
#include "game/ui/hints/Hints.h"

/// Lets news roll across the top of the screen for so many seconds.
inline void announce(std::string_view text, FlyHintType type, int seconds, std::string_view icon = {}) {
    double until = double(GlobalData::shared()->getTimeStamp() + seconds) * 1000;
    if (!text.empty()) CCCommonUtils::flySystemUpdateHint(until, true, text, type, icon);
}
