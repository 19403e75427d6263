#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What helps the player now, and how long.
class ItemStatusView : public PopupBaseView {
public:
    static ItemStatusView* create() { return notBuilt("list what helps the player now"); }
};
