#pragma once

#include "game/world/throne/WarTile.h"

/// The menu of a palace, and of a trebuchet, which takes part in the war for the throne.
class ZodiacTile : public WarTile {
public:
    static ZodiacTile* create(WorldCityInfo& tile) { return makeMenu<ZodiacTile>(tile); }
    using WarTile::WarTile;

private:
    Phase phase() const override;
    std::vector<Choice> buttonsIn(Phase phase) const override;
    void onClickOccupy(Action march) override;
    void onClickRally(Action rally) override;
    void onClickKing() override;

    bool isPalace() const { return tile().cityType == WorldCityType::ZodiacBuilding; }
    bool mayChooseGuardian() const;
    /// Whether so little of the war is left that a palace can't be held for long enough.
    bool isLastPhase() const;
    void confirmAttack(std::string_view buttonKey, Action goOn);
};
