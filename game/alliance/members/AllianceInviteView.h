#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player choose other players.
class AllianceInviteView : public PopupBaseView {
public:
    static AllianceInviteView* create(int openType, int mode, const std::string& itemId, const std::string& text) {
        return notBuilt("choose a player");
    }
    /// Where closing leads, see `LuaController::backToExchange`.
    void setBackTo(int backTo) { notBuilt("go back to an offer"); }
};
