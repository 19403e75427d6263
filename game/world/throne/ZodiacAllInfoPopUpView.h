#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The palaces of the kingdom, their holders and wars.
class ZodiacAllInfoPopUpView : public PopupBaseView {
public:
    static ZodiacAllInfoPopUpView* create() { return notBuilt("list the palaces"); }
};
