#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// A village of the player.
class VillageExplain : public PopupBaseView {
public:
    /// By the number of its tile.
    static VillageExplain* create(int tile) { return notBuilt("show a village"); }
};
