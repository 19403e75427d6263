#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of a super mine.
class TerritoryResourceTile : public NewBaseTileInfo {
public:
    static TerritoryResourceTile* create(WorldCityInfo&) { return notBuilt("open the menu of a super mine"); }
};
