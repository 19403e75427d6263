/*
 * Declares the gift code popup, whose create only hands a description to notBuilt.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Takes a gift code.
class CDkeyPopUpView : public PopupBaseView {
public:
    static CDkeyPopUpView* create() { return notBuilt("redeem a gift code"); }
};
