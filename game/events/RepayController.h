#pragma once

#include "engine/base/Values.h"

/// Events that give something back for purchases.
class RepayController : public engine::Object {
public:
    static RepayController* getInstance();

    // What the log-in data say of them; null when none is on
    void initRepayInfo(const engine::Dictionary* data);
    void initSevenReward(const engine::Dictionary* data);
    void initNewYearReward(const engine::Dictionary* data);

    /// Counts a purchase.
    void addPoint(int points);
};
