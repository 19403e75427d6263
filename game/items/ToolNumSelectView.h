#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks how many of an item.
class ToolNumSelectView : public PopupBaseView {
public:
    static ToolNumSelectView* create(int itemId, int mode) { return notBuilt("ask how many"); }
};
