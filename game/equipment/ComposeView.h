#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Puts pieces together into an item.
class ComposeView : public PopupBaseView {
public:
    static ComposeView* create(int itemId) { return notBuilt("put pieces together"); }
};
