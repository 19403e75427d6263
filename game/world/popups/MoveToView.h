#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks for the coordinates to go to on the world map.
class MoveToView : public PopupBaseView {
public:
    static MoveToView* create() { return notBuilt("ask where to go on the world map"); }
};
