#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// All events that run, are to come or are over.
class ActivityListView : public PopupBaseView {
public:
    static ActivityListView* create() { return notBuilt("list the activities"); }
};
