#pragma once

#include "engine/base/Object.h"

/// Keeper of the daily tasks and of the rewards for being active.
class DailyActiveController : public engine::Object {
public:
    static DailyActiveController* getInstance();

    /// The castle's new level may have opened further tasks.
    void setHasUnlockItem(bool has);
};
