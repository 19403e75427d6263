/*
 * Hands a request for the popup on VIP levels to notBuilt, and names its HUD title.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What each VIP level brings.
class VipDetailView : public PopupBaseView {
public:
    static VipDetailView* create() { return notBuilt("tell what VIP levels bring"); }
    HudTitle hudTitle() const override { return HudTitle::Goods; }
};
