#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of a resource point.
class ResourceTile : public NewBaseTileInfo {
public:
    static ResourceTile* create(WorldCityInfo&) { return notBuilt("open the menu of a resource point"); }
};
