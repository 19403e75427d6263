#pragma once

#include "game/legacy/buildings/popups/BuildUpgradeView.h"
#include "game/legacy/dragons/DragonGround.h"
#include "game/legacy/dragons/DragonVillage.h"

/// What it takes to put up a building in the dragon village, or to raise one by a level.
class DragonBuildUpgradeView : public BuildUpgradeView {
public:
    /// A type of building and the place for it; or a building's key, and 0.
    static DragonBuildUpgradeView* create(int id, int pos) { return engine::makeInitialised<DragonBuildUpgradeView>(id, pos); }

private:
    const BuildingGround& ground() const override { return dragonGround(); }
    void showBenefits() override {}
    bool send(int gold, bool atOnce) override;
};
