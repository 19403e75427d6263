#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What the player can win in the fight between kingdoms.
class CrossServiceTargetView : public PopupBaseView {
public:
    static CrossServiceTargetView* create() { return notBuilt("tell the aims of the fight between kingdoms"); }
};
