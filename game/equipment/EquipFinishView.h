#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// What the forge has made.
class EquipFinishView : public PopupBaseView {
public:
    static EquipFinishView* create(int itemId) { return notBuilt("show what the forge has made"); }
};
