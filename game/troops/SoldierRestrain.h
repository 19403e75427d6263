#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Which kind of soldier beats which.
class SoldierRestrain : public PopupBaseView {
public:
    static SoldierRestrain* create() { return notBuilt("tell which soldiers beat which"); }
};
