#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The mailbox.
class MailPopUpView : public PopupBaseView {
public:
    /// Opens on a folder; 0 for the list of all.
    static MailPopUpView* create(int folder) { return notBuilt("open the mailbox"); }
    HudTitle hudTitle() const override { return HudTitle::Mail; }
};
