#pragma once

#include "game/world/tiles/menus/AllianceBuildingTile.h"

/// The menu of an alliance's super mine. Once it is built, its title tells what is left in it.
class TerritoryResourceTile : public AllianceBuildingTile {
public:
    static TerritoryResourceTile* create(const WorldCityInfo& tile) { return makeMenu<TerritoryResourceTile>(tile); }
    using AllianceBuildingTile::AllianceBuildingTile;

private:
    std::vector<Choice> choices() const override;
    bool onClickButton(TileButtonState action) override;
    bool needsDetail(TileButtonState action) const override;
    void readMore(const engine::Dictionary& detail) override;
    std::string icon() const override;
    void showLiveValue() override;
};
