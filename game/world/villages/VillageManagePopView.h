#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The buildings of a village.
class VillageManagePopView : public PopupBaseView {
public:
    static VillageManagePopView* create(int tile) { return notBuilt("manage a village"); }
};
