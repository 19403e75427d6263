/*
 * Declares the popups of the two lotteries, whose create functions both end in notBuilt. Both put
 * the lottery title on the HUD and name the plain one for the way back.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The wheel of fortune.
class LotteryActView : public PopupBaseView {
public:
    static LotteryActView* create() { return notBuilt("show the wheel of fortune"); }
    HudTitle hudTitle() const override { return HudTitle::Lottery; }
    HudTitle hudTitleWhenBack() const override { return HudTitle::Plain; }
};

/// The lottery with cards.
class LotteryAct2View : public PopupBaseView {
public:
    static LotteryAct2View* create() { return notBuilt("show the card lottery"); }
    HudTitle hudTitle() const override { return HudTitle::Lottery; }
    HudTitle hudTitleWhenBack() const override { return HudTitle::Plain; }
};
