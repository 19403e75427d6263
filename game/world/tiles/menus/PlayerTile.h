#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of a city or camp.
class PlayerTile : public NewBaseTileInfo {
public:
    static PlayerTile* create(WorldCityInfo&) { return notBuilt("open the menu of a city or camp"); }
};
