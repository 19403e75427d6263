#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// The battles that the player fights alone.
class CarbonPopView : public PopupBaseView {
public:
    static CarbonPopView* create() { return notBuilt("list the battles to fight alone"); }
};
