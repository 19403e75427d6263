/*
 * Hands a request for the merchant popup to notBuilt with a text of what was wanted, and names its
 * HUD title.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The travelling merchant.
class MerchantView : public PopupBaseView {
public:
    static MerchantView* create() { return notBuilt("show the travelling merchant"); }
    HudTitle hudTitle() const override { return HudTitle::Merchant; }
};
