#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// What opens at which level of the player and the castle.
class UnlockSystemView : public PopupBaseView {
public:
    static UnlockSystemView* create() { return notBuilt("list what opens next"); }
};
