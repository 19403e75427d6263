/*
 * Gives the HUD the Kingdom title for this popup, the same that MinimapView chooses.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The list of kingdoms.
class ServerListPopUpView : public PopupBaseView {
public:
    static ServerListPopUpView* create() { return notBuilt("show the list of kingdoms"); }
    HudTitle hudTitle() const override { return HudTitle::Kingdom; }
};
