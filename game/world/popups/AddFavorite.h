#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/tiles/BaseTileInfo.h"

/// Asks what a bookmark is to be called.
class AddFavorite : public BaseTileInfo {
public:
    static AddFavorite* create(int index, const std::string& name, int kind) { return notBuilt("ask for a bookmark's name"); }
};
