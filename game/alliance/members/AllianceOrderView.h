#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// An order for a member of the alliance.
class AllianceOrderView : public PopupBaseView {
public:
    static AllianceOrderView* create(const std::string& uid) { return notBuilt("give a member an order"); }
};
