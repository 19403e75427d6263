/*
 * Declares a ring menu with its own choice of buttons, whose taps are left to AllianceBuildingTile
 * once their sound has played.
 */
#pragma once

#include "game/world/tiles/menus/AllianceBuildingTile.h"

/// The menu of an alliance's arrow tower.
class TerritoryTowerTile : public AllianceBuildingTile {
public:
    static TerritoryTowerTile* create(const WorldCityInfo& tile) { return makeMenu<TerritoryTowerTile>(tile); }
    using AllianceBuildingTile::AllianceBuildingTile;

private:
    std::vector<Choice> choices() const override;
    bool onClickButton(TileButtonState action) override;
};
