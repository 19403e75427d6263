#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What the player has found in a chest.
class ChestUseView : public PopupBaseView {
public:
    static constexpr int itemType = 5;  // of chests, beside `ToolType`

    /// `reply` is what the server says of the chest's use.
    static ChestUseView* create(const engine::Dictionary* reply) { return notBuilt("show what was in a chest"); }
};
