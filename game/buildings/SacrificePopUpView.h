/*
 * Ties the wishing pool's popup to its title in the HUD, while create returns whatever notBuilt
 * gives back.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The wishing pool.
class SacrificePopUpView : public PopupBaseView {
public:
    static SacrificePopUpView* create() { return notBuilt("show the wishing pool"); }
    HudTitle hudTitle() const override { return HudTitle::WishingPool; }
};
