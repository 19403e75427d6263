/*
 * Declares a ring menu that adds storing and withdrawing to what AllianceBuildingTile does, and
 * chooses its buttons by state.
 */
#pragma once

#include "game/world/tiles/menus/AllianceBuildingTile.h"

/// The menu of an alliance's warehouse.
class TerritoryWarehouseTile : public AllianceBuildingTile {
public:
    static TerritoryWarehouseTile* create(const WorldCityInfo& tile) { return makeMenu<TerritoryWarehouseTile>(tile); }
    using AllianceBuildingTile::AllianceBuildingTile;

private:
    std::vector<Choice> choices() const override;
    bool onClickButton(TileButtonState action) override;
};
