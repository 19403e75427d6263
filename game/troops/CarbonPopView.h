#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The battles that the player fights alone.
class CarbonPopView : public PopupBaseView {
public:
    static CarbonPopView* create() { return notBuilt("list the battles to fight alone"); }
};
