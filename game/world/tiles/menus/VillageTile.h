#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of a village.
class VillageTile : public NewBaseTileInfo {
public:
    static VillageTile* create(WorldCityInfo&) { return notBuilt("open the menu of a village"); }
};
