/*
 * Chooses the HUD titles for a kingdom's popup: Kingdom from hudTitle and Plain from
 * hudTitleWhenBack.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// A whole kingdom at a glance.
class MinimapView : public PopupBaseView {
public:
    static MinimapView* create(int kingdom) { return notBuilt("show a whole kingdom at a glance"); }
    HudTitle hudTitle() const override { return HudTitle::Kingdom; }
    HudTitle hudTitleWhenBack() const override { return HudTitle::Plain; }
};
