#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What opens at which level of the player and the castle.
class UnlockSystemView : public PopupBaseView {
public:
    static UnlockSystemView* create() { return notBuilt("list what opens next"); }
};
