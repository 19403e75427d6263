#pragma once

#include "game/legacy/buildings/BuildingRing.h"

/// The ring of a building of the dragon village.
class DragonBuildBtnsView : public BuildingRing {
public:
    static DragonBuildBtnsView* create() { return engine::make<DragonBuildBtnsView>(); }
    DragonBuildBtnsView();

private:
    std::vector<int> showFeatures() override;
    void openUpgrade() override;
    void openDetails() override;
    void useFeature(int number) override;
};
