#pragma once

#include "game/world/tiles/menus/TileMenu.h"

/// The menu of a relic, which the player knows as ruins.
class MonsterTile : public TileMenu {
public:
    static MonsterTile* create(const WorldCityInfo& tile) { return makeMenu<MonsterTile>(tile); }
    using TileMenu::TileMenu;
    bool init();

private:
    bool onClickButton(TileButtonState action) override;
    /// Whether an action waits for the detail: price, depth and today's count come with it.
    bool needsDetail(TileButtonState action) const override { return action == TileButtonState::AttackMonster; }
};
