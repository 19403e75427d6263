#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of a fishing ground.
class FishingTitle : public NewBaseTileInfo {
public:
    static FishingTitle* create(WorldCityInfo&) { return notBuilt("open the menu of a fishing ground"); }
};
