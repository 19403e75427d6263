#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/BaseTileInfo.h"

/// What it takes to scout a tile.
class ScoutInfo : public BaseTileInfo {
public:
    static ScoutInfo* create(const WorldCityInfo& tile) { return notBuilt("send scouts"); }
};
