#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Invites the player to join an alliance.
class AlertAddAllianceView : public PopupBaseView {
public:
    static AlertAddAllianceView* create() { return notBuilt("invite into an alliance"); }
};
