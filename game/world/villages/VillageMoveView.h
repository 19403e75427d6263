#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks what becomes of the villages when the city moves, and then posts "selectcityoverback".
class VillageMoveView : public PopupBaseView {
public:
    static VillageMoveView* create() { return notBuilt("ask about the villages before a move"); }
};
