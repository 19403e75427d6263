#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The cargo that has arrived in the port.
class TimeRwdShowView : public PopupBaseView {
public:
    static TimeRwdShowView* create() { return notBuilt("show the cargo that has arrived"); }
};
