#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// News of a new version of the game, with its gifts.
class MailAnnouncePopUp : public PopupBaseView {
public:
    static MailAnnouncePopUp* create(MailInfo* mail) {
        return notBuilt("show news of a new version of the game, with its gifts");
    }
};
