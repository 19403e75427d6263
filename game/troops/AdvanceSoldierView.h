#pragma once

#include "game/base/NotBuilt.h"
#include "game/city/RoomBase.h"

/// Promotes soldiers to a higher rank.
class AdvanceSoldierView : public RoomBase {
public:
    static AdvanceSoldierView* create() { return notBuilt("promote soldiers"); }
};
