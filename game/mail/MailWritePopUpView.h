#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// A new mail.
class MailWritePopUpView : public PopupBaseView {
public:
    static MailWritePopUpView* create() { return notBuilt("let the player write a mail"); }
    /// A mail that carries an item, in a wrapping that is an item too.
    static MailWritePopUpView* createWithGift(std::string_view toName, int giftItemId, int wrappingItemId) {
        return notBuilt("let the player send a gift");
    }
};
