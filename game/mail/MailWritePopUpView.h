#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// A new mail.
class MailWritePopUpView : public PopupBaseView {
public:
    static MailWritePopUpView* create() { return notBuilt("let the player write a mail"); }
};
