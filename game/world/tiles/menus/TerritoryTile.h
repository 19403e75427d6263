#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of an alliance's fortress.
class TerritoryTile : public NewBaseTileInfo {
public:
    static TerritoryTile* create(WorldCityInfo&) { return notBuilt("open the menu of an alliance's fortress"); }
};
