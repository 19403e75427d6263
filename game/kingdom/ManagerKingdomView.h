#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What a king can do for his kingdom.
class ManagerKingdomView : public PopupBaseView {
public:
    static ManagerKingdomView* create() { return notBuilt("let the king rule"); }
};
