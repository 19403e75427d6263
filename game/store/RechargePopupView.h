#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class GoldExchangeItem;

/// The web portal's ways to pay for a gold pack.
class RechargePopupView : public PopupBaseView {
public:
    static RechargePopupView* create(GoldExchangeItem* pack, const std::string& uid) { return notBuilt("choose a way to pay"); }
};
