#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What a fortress does for its alliance.
class TerritoryFunctionView : public PopupBaseView {
public:
    static TerritoryFunctionView* create(int state) { return notBuilt("show the territory's effects"); }
};
