#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of open land.
class BlankTile : public NewBaseTileInfo {
public:
    static BlankTile* create(WorldCityInfo&) { return notBuilt("open the menu of open land"); }
};
