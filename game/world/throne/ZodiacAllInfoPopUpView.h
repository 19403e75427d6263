#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// The palaces of the kingdom, their holders and wars.
class ZodiacAllInfoPopUpView : public PopupBaseView {
public:
    static ZodiacAllInfoPopUpView* create() { return notBuilt("list the palaces"); }
};
