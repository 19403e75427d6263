#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Tells the player of a new level and what it brings.
class UserUpgradeView : public PopupBaseView {
public:
    static UserUpgradeView* create();
};
