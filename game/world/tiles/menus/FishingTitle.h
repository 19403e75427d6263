/*
 * Declares the fishing menu, whose one button either starts fishing or shows the player's own
 * catch.
 */
#pragma once

#include "game/world/tiles/menus/TileMenu.h"

/// The menu of a fishing ground.
class FishingTitle : public TileMenu {
public:
    static FishingTitle* create(const WorldCityInfo& tile) { return makeMenu<FishingTitle>(tile); }
    using TileMenu::TileMenu;
    bool init();

private:
    bool onClickButton(TileButtonState action) override;
    bool onClickFishing();
};
