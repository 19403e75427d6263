#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player choose a place for his city in another kingdom.
class CrossServerMoveCityPopUpView : public PopupBaseView {
public:
    static CrossServerMoveCityPopUpView* create() { return notBuilt("move to another kingdom"); }
};
