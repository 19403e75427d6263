#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of an arrow tower.
class TerritoryTowerTile : public NewBaseTileInfo {
public:
    static TerritoryTowerTile* create(WorldCityInfo&) { return notBuilt("open the menu of an arrow tower"); }
};
