#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// A mail of words, with its rewards.
class MailReadPopUpView : public PopupBaseView {
public:
    static MailReadPopUpView* create(MailInfo* mail) { return notBuilt("show a mail of words, with its rewards"); }
};
