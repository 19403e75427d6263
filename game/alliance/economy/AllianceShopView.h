#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The alliance's shop.
class AllianceShopView : public PopupBaseView {
public:
    static AllianceShopView* create() { return notBuilt("show the alliance's shop"); }
};
