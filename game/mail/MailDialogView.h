/*
 * Declares the popup for one conversation, whose `create` answers with `notBuilt`.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// A conversation by mail.
class MailDialogView : public PopupBaseView {
public:
    static MailDialogView* create(MailInfo* mail) { return notBuilt("show a conversation by mail"); }
};
