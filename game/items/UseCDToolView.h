/*
 * Declares a popup whose create builds no view itself but returns the answer of notBuilt as a
 * pointer.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Items that shorten a wait.
class UseCDToolView : public PopupBaseView {
public:
    static UseCDToolView* create() { return notBuilt("show items that shorten a wait"); }
    HudTitle hudTitle() const override { return HudTitle::Goods; }
    HudTitle hudTitleWhenBack() const override { return HudTitle::Plain; }
};
