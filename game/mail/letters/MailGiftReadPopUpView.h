#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// A gift from another player.
class MailGiftReadPopUpView : public PopupBaseView {
public:
    static MailGiftReadPopUpView* create(MailInfo* mail) { return notBuilt("show a gift from another player"); }
};
