#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// What to do today, and what it brings.
class DailyActiveView : public PopupBaseView {
public:
    static DailyActiveView* create() { return notBuilt("list today's tasks"); }
};
