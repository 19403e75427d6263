#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Advertises a running event to a player who has logged in.
class ActivityPopupView : public PopupBaseView {
public:
    static ActivityPopupView* create(const std::string& id) { return notBuilt("advertise an event"); }
};
