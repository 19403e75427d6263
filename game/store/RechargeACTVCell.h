#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// An offer of gold that belongs to an activity.
class RechargeACTVCell : public PopupBaseView {
public:
    static RechargeACTVCell* create(int type) { return notBuilt("show an activity's offer of gold"); }
};
