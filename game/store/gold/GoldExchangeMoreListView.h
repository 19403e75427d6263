#pragma once

#include "game/store/GoldShop.h"
#include "game/ui/popups/PopupBaseView.h"

/// All that one pack holds, and its price.
class GoldExchangeMoreListView : public PopupBaseView, public GoldShop {
public:
    /// Null for a pack that is not on offer.
    static GoldExchangeMoreListView* create(int packId) { return engine::makeInitialised<GoldExchangeMoreListView>(packId); }
    bool init(int packId);

private:
    void onExit() override;
};
