#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What the player is paid back for the gold he has bought.
class RepayView : public PopupBaseView {
public:
    static RepayView* create() { return notBuilt("show what the player is paid back for the gold he has bought"); }
    HudTitle hudTitle() const override { return HudTitle::Lottery; }
    HudTitle hudTitleWhenBack() const override { return HudTitle::Plain; }
};
