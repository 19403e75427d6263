/*
 * A popup that names two titles for the HUD's bar: crystals for itself, and the plain one for when
 * back.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The store that sells for crystals.
class LongJingStoreView : public PopupBaseView {
public:
    static LongJingStoreView* create() { return notBuilt("show the store that sells for crystals"); }
    HudTitle hudTitle() const override { return HudTitle::Crystals; }
    HudTitle hudTitleWhenBack() const override { return HudTitle::Plain; }
};
