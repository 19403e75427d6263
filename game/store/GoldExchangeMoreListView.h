#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// All that a gold pack holds.
class GoldExchangeMoreListView : public PopupBaseView {
public:
    static GoldExchangeMoreListView* create(int packId) { return notBuilt("list what a gold pack holds"); }
};
