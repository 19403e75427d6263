#pragma once

#include "game/legacy/buildings/popups/BuildListView.h"

/// Offers what can be built on a free place of the dragon village.
class DragonBuildListView : public BuildListView {
public:
    static DragonBuildListView* create(int pos) { return engine::makeInitialised<DragonBuildListView>(pos); }

private:
    std::string typesAt(int pos) const override;
    Offer offerOf(int type) const override;
    void openUpgrade(int type, int pos) override;
};
