#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of an alliance's banner.
class TerritoryBannerTile : public NewBaseTileInfo {
public:
    static TerritoryBannerTile* create(WorldCityInfo&) { return notBuilt("open the menu of an alliance's banner"); }
};
