#pragma once

#include "engine/base/Values.h"

#include <map>

/// Keeper of the player's research and of what the alliance's research brings.
class ScienceController : public engine::Object {
public:
    static ScienceController* getInstance();

    /// Takes how far the alliance's research is; null changes nothing.
    void initAllianceScienceData(const engine::Array* items);
    /// Forgets the alliance's research: the player belongs to it no more.
    void onQuitAlliance();

    std::map<int, float> allianceEffectMap;  // what the alliance's research adds, by the number of the effect
};
