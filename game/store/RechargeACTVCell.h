#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// An offer of gold that belongs to an activity.
class RechargeACTVCell : public PopupBaseView {
public:
    /// The type of those that greet the player: when they close, `ActivityController::enterGameOpenView` follows.
    static constexpr int greeting = 14;

    static RechargeACTVCell* create(int type) { return notBuilt("show an activity's offer of gold"); }
    static RechargeACTVCell* createMonthCard(int type) { return notBuilt("greet with a month card"); }
    static RechargeACTVCell* createDailyRwd(int type) { return notBuilt("greet with the calendar of signing in"); }
    static RechargeACTVCell* createDailyGuideRwd(int type) { return notBuilt("greet with a new player's seven days"); }
};
