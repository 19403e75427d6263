#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What players write to each other.
class ChatView : public PopupBaseView {
public:
    /// Opens on a channel, see ChatChannel. Mode 1 begins with the horn.
    static ChatView* create(int channel, std::string_view target = {}, int mode = 0) { return notBuilt("open the chat"); }
};
