#pragma once

#include "engine/base/Object.h"

#include <map>

/// Keeper of the player's research and of what the alliance's research brings.
class ScienceController : public engine::Object {
public:
    static ScienceController* getInstance();

    std::map<int, float> allianceEffectMap;  // what the alliance's research adds, by the number of the effect
};
