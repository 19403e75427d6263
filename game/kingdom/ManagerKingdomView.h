#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// What a king can do for his kingdom.
class ManagerKingdomView : public PopupBaseView {
public:
    static ManagerKingdomView* create() { return notBuilt("let the king rule"); }
};
