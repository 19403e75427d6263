#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of an alliance's warehouse.
class TerritoryWarehouseTile : public NewBaseTileInfo {
public:
    static TerritoryWarehouseTile* create(WorldCityInfo&) { return notBuilt("open the menu of an alliance's warehouse"); }
};
