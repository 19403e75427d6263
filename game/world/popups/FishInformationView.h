#pragma once

#include "game/world/popups/TipsWithPicView.h"

/// Tells what can be found in a fishing ground.
class FishInformationView : public TipsBoard {
public:
    static FishInformationView* create(const WorldCityInfo& tile) {
        return engine::makeInitialised<FishInformationView>(tile.terrainName);
    }
    bool init(const std::string& nameKey);
};
