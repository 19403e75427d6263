#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Tells how many soldiers an ally's city can still take.
class YuanJunTipView : public PopupBaseView {
public:
    static YuanJunTipView* create(int tileIndex) { return notBuilt("reinforce an ally"); }
};
