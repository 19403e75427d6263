#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks whether two buildings are to change places, and names the price.
class MoveBuildView : public PopupBaseView {
public:
    static MoveBuildView* create() { return notBuilt("confirm the move of a building"); }
};
