#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Armies on their way to the player's city.
class WatchtowerView : public PopupBaseView {
public:
    static WatchtowerView* create(int buildingKey) { return notBuilt("list the armies that come"); }
};
