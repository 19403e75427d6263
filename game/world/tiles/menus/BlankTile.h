#pragma once

#include "game/world/tiles/menus/TileMenu.h"

/// The menu of open land.
class BlankTile : public TileMenu {
public:
    static BlankTile* create(const WorldCityInfo& tile) { return makeMenu<BlankTile>(tile); }
    using TileMenu::TileMenu;
    bool init();

    bool canOccupy() const;
    /// The button that "build" names, for the guide.
    engine::Node* getNodeByType(std::string_view name) const;
    PopupBaseView* getFavoriteView() override;

private:
    void offerChoices();
    std::vector<Choice> choices() const;
    bool onClickButton(TileButtonState action) override;
    bool onClickTeleport();
    /// Begins to place the city, or a village.
    bool selectCityOver(int village = 0);
    /// Sends a march to camp there.
    bool onClickOccupy();
    /// Opens the screen on which a village is founded.
    bool onClickBuilding();
};
