/*
 * Declares the menu of a player's place, which needs the server's detail before it can be shown.
 */
#pragma once

#include "game/world/tiles/menus/CityAttack.h"
#include "game/world/tiles/menus/TileMenu.h"

/// The menu of a player's city or camp. It opens when the server has said who he is.
class PlayerTile : public TileMenu {
public:
    static PlayerTile* create(const WorldCityInfo& tile) { return makeMenu<PlayerTile>(tile); }
    using TileMenu::TileMenu;
    bool init();

    PopupBaseView* getFavoriteView() override;

private:
    void onTileDrawn() override { takeNameFromMap(); }
    // Looked up by the tile's player name at each call, so it follows the tile when the holder
    // changes.
    const PlayerTileInfo& holder() const;
    bool isInProtect() const;
    bool isInResourceProtect() const;
    bool isReinforced() const;
    bool isForeign() const;
    bool mayAppoint() const;

    void onDetailCallback(const engine::Dictionary* detail) override;
    void refreshView();
    std::vector<Choice> choicesAtCamp() const;
    std::vector<Choice> choicesAtCity() const;

    bool onClickButton(TileButtonState action) override;
    void attack();
    void rally();
    void fight(std::function<void()> goOn);
    void changeSignature();

    // Filled by onDetailCallback(), before the buttons exist. attack() and rally() pass on copies,
    // so later changes do not reach an attack already begun.
    CityAttack m_attack;
};
