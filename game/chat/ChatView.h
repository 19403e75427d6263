#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What players write to each other.
class ChatView : public PopupBaseView {
public:
    /// Opens on a channel, see ChatChannel.
    static ChatView* create(int channel) { return notBuilt("open the chat"); }
};
