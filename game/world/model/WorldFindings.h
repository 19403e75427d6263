#pragma once

#include "game/models/world/MonsterSearchResultInfo.h"

#include <vector>

/// What befalls the player's marches while they explore ruins or fish.
class WorldFindings {
public:
    /// Adds what exploring ruins has found.
    void addMonsetResearchInfo(const engine::Dictionary* event, bool notify);
    /// Adds what fishing has found.
    void addFishResearchInfo(const engine::Dictionary* event, bool notify);
    /// Takes all that the fishermen have caught on this trip.
    void takeCatch(const engine::Array& events);
    void forgetExploration();

    std::vector<CCSafeObject<MonsterSearchResultInfo>> explorationResults, fishingResults;
    bool isExplorationLoaded = false;
    int64_t explorationStart = 0, explorationEnd = 0;  // the server's seconds
    double fishingStart = 0, fishingEnd = 0;           // map's clock; nothing in the game reads the start
};
