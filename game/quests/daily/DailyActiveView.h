#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What to do today, and what it brings.
class DailyActiveView : public PopupBaseView {
public:
    static DailyActiveView* create() { return notBuilt("list today's tasks"); }
};
