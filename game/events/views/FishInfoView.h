#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The catch of the player's fishermen.
class FishInfoView : public PopupBaseView {
public:
    static FishInfoView* create() { return notBuilt("show the catch"); }
};
