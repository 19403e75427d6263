#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// A new mail.
class MailWritePopUpView : public PopupBaseView {
public:
    static MailWritePopUpView* create() { return notBuilt("let the player write a mail"); }
};
