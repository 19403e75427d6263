#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Sells an item in packs to a player who needs more of it.
class BatchBuyItemView : public PopupBaseView {
public:
    static BatchBuyItemView* create(int itemId, int neededCount) { return notBuilt("buy an item in packs"); }
};
