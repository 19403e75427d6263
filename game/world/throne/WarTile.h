#pragma once

#include "engine/scene/Action.h"
#include "game/world/model/WorldActivities.h"
#include "game/world/tiles/menus/TileMenu.h"

/// What the menus of the throne, the palaces and the trebuchets share: their buttons follow from the phase of the war, and from
/// whose side holds the building.
class WarTile : public TileMenu {
public:
    using TileMenu::TileMenu;
    bool init();

protected:
    enum class Phase { Unknown, NotOpen, Peace, Appointing, Defending, Attacking };
    using Action = std::function<void()>;

    const WarBuildingInfo& building() const { return tile().warBuilding(); }
    bool isSelfBuild() const { return WorldActivities::isHeldByOwnSide(building()); }
    /// How the war stands for a building in the player's own kingdom.
    virtual Phase phase() const = 0;
    virtual std::vector<Choice> buttonsIn(Phase phase) const = 0;

    // Each asks what has to be asked, and then goes on with what it is given.
    virtual void onClickOccupy(Action march) = 0;
    virtual void onClickRally(Action rally) = 0;
    virtual void onClickSurpport(Action march) { march(); }
    virtual void onClickKing() = 0;  // appointments

    Phase phaseIn(WorldActivityState state) const;
    Phase phaseOfThroneWar() const;

private:
    void showPhase();
    bool onClickButton(TileButtonState action) override;
    /// Whether anybody holds the building.
    int getOwnerFlag() const;
    /// Returns an action after which the menu closes: until the player has answered all questions, it stays open.
    Action thenClose(Action action);
    Action march();
    /// Shows the player's troops there.
    void onTroopClick() const;
};
