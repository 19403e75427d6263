#pragma once

#include "game/base/NotBuilt.h"
#include "game/events/RepayController.h"
#include "game/ui/lists/ListRows.h"

/// One step of an event that pays back for purchases, with its rewards.
class RepayCell : public ListRow {
public:
    enum Look { Normal, Compact };

    void setData(const RepayRewardStruct& step, int index, Look look) { notBuilt("show what a step pays back"); }
};
