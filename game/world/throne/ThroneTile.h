#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of the throne.
class ThroneTile : public NewBaseTileInfo {
public:
    static ThroneTile* create(WorldCityInfo&) { return notBuilt("open the menu of the throne"); }
};
