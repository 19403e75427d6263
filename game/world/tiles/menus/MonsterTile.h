#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of ruins.
class MonsterTile : public NewBaseTileInfo {
public:
    static MonsterTile* create(WorldCityInfo&) { return notBuilt("open the menu of ruins"); }
};
