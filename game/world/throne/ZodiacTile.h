#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of a palace or trebuchet.
class ZodiacTile : public NewBaseTileInfo {
public:
    static ZodiacTile* create(WorldCityInfo&) { return notBuilt("open the menu of a palace or trebuchet"); }
};
