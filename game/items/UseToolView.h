/*
 * Offers a create that only passes on the result of notBuilt, next to the two titles of the popup.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Items for one purpose.
class UseToolView : public PopupBaseView {
public:
    static UseToolView* create() { return notBuilt("show items for one purpose"); }
    HudTitle hudTitle() const override { return HudTitle::Goods; }
    HudTitle hudTitleWhenBack() const override { return HudTitle::Plain; }
};
