#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// The profile of the player's lord.
class GeneralsPopupView : public PopupBaseView {
public:
    static GeneralsPopupView* create() { return notBuilt("show the profile of the lord"); }
};
