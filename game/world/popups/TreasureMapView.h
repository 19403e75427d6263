#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The player's treasure maps of one colour.
class TreasureMapView : public PopupBaseView {
public:
    static TreasureMapView* create(int colour, int itemId) { return notBuilt("unroll a treasure map"); }
};
