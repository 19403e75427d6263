#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What the player owns and what can be bought for gold.
class StoreView : public PopupBaseView {
public:
    /// Opens on a page: 0 for the bag. The filter 1 shows all.
    static StoreView* create(int page, int filter) { return notBuilt("open the store"); }
    HudTitle hudTitle() const override { return HudTitle::Goods; }
    void onClickStoreBtn() { notBuilt("turn to the store's page"); }
    void onClickBagBtn() { notBuilt("turn to the bag's page"); }
};
