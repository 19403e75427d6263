/*
 * Declares the popup for the city's signature; create only hands a description to notBuilt.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Changes the city's signature.
class ChangeAutograghView : public PopupBaseView {
public:
    static ChangeAutograghView* create() { return notBuilt("change the signature"); }
};
