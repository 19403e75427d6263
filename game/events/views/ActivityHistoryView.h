#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The results and rankings of an event.
class ActivityHistoryView : public PopupBaseView {
public:
    enum List : int { SiegePlayers = 2, SiegeAlliances = 3 };

    static ActivityHistoryView* create(int list) { return notBuilt("list the best of an event"); }
};
