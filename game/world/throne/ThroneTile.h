/*
 * Declares the throne's own version of the war tile menu, which supplies the phase, the buttons
 * and the reactions to clicks that `WarTile` asks for.
 */
#pragma once

#include "game/world/throne/WarTile.h"

/// The menu of the throne.
class ThroneTile : public WarTile {
public:
    static ThroneTile* create(WorldCityInfo& tile) { return makeMenu<ThroneTile>(tile); }
    using WarTile::WarTile;

protected:
    std::vector<Choice> buttonsIn(Phase phase) const override;

private:
    Phase phase() const override;
    void onClickOccupy(Action march) override;
    void onClickRally(Action rally) override;
    void onClickSurpport(Action march) override;
    void onClickKing() override;

    bool isKingHere() const;
};
