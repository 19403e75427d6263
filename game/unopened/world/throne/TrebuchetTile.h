#pragma once

#include "game/world/throne/ThroneTile.h"

/// The menu of a trebuchet, which has no court in times of peace.
class TrebuchetTile : public ThroneTile {
public:
    static TrebuchetTile* create(WorldCityInfo& tile) { return makeMenu<TrebuchetTile>(tile); }
    using ThroneTile::ThroneTile;

private:
    std::vector<Choice> buttonsIn(Phase phase) const override;
};
