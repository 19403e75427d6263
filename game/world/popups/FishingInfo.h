#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/BaseTileInfo.h"

/// What it takes to go fishing.
class FishingInfo : public BaseTileInfo {
public:
    static FishingInfo* create(const WorldCityInfo& tile) { return notBuilt("send fishermen"); }
};
