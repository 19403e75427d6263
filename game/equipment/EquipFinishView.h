#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What the forge has made.
class EquipFinishView : public PopupBaseView {
public:
    static EquipFinishView* create(int itemId) { return notBuilt("show what the forge has made"); }
    /// The place of the body that the player has been looking at.
    void setCurPopType(int site) { notBuilt("lead back to a place of the body"); }
};
