#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// What each VIP level brings.
class VipDetailView : public PopupBaseView {
public:
    static VipDetailView* create() { return notBuilt("tell what VIP levels bring"); }
};
