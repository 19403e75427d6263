#pragma once

#include "engine/base/Values.h"
#include "game/base/PlayerObjects.h"

/// What the log-in settings say of boosting a producer for gold.
struct OutputBoost : engine::Object {
    static OutputBoost* shared() { return PlayerObjects::get<OutputBoost>(); }

    int seconds = 0;  // "building_base" k6
};
