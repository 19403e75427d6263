#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lists rewards. A mode from 1 to 99 is the VIP level whose gift they are.
class RewardShowInfoView : public PopupBaseView {
public:
    static RewardShowInfoView* create(engine::Array* rewards, int mode) { return notBuilt("list rewards"); }
    void setbuttonVisible(bool visible) {}
};
