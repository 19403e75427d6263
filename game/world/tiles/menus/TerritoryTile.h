/*
 * Declares a ring menu that adds its own choice of buttons and the territory effects to what
 * StrongholdTile does.
 */
#pragma once

#include "game/world/tiles/menus/AllianceBuildingTile.h"

/// The menu of an alliance's fortress.
class TerritoryTile : public StrongholdTile {
public:
    static TerritoryTile* create(const WorldCityInfo& tile) { return makeMenu<TerritoryTile>(tile); }
    using StrongholdTile::StrongholdTile;

private:
    std::vector<Choice> choices() const override;
    bool onClickButton(TileButtonState action) override;
};
