#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player choose a place for a warehouse.
class WareHousePopupView : public PopupBaseView {
public:
    static WareHousePopupView* create(int index) { return notBuilt("choose a place for a warehouse"); }
};
