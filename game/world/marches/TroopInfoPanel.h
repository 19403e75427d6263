#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/NewBaseTileInfo.h"

/// The menu of a march.
class TroopInfoPanel : public NewBaseTileInfo {
public:
    static TroopInfoPanel* create(const std::string& marchUuid) { return notBuilt("open the menu of a march"); }
};
