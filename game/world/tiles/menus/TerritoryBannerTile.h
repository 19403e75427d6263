/*
 * Declares a ring menu that differs from StrongholdTile in which buttons it offers and in how it
 * answers two of them.
 */
#pragma once

#include "game/world/tiles/menus/AllianceBuildingTile.h"

/// The menu of an alliance's banner.
class TerritoryBannerTile : public StrongholdTile {
public:
    static TerritoryBannerTile* create(const WorldCityInfo& tile) { return makeMenu<TerritoryBannerTile>(tile); }
    using StrongholdTile::StrongholdTile;

private:
    std::vector<Choice> choices() const override;
    bool onClickButton(TileButtonState action) override;
};
