#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/BaseTileInfo.h"

/// The soldiers of a march.
class TroopInformationView : public BaseTileInfo {
public:
    static TroopInformationView* create(const std::string& marchUuid) { return notBuilt("show the soldiers of a march"); }
};
