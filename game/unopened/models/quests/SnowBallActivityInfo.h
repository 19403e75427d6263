#pragma once

#include "engine/base/Values.h"

#include <array>

/// How many snowballs are left and what throwing them brings.
class SnowBallActivityInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* data);

    int64_t refreshTime = 0;  // server time
    int ballCount = 0;
    int maxThrowCount = 0;
    int todayThrowCount = 0;
    std::array<int, 10> stepGold{};  // "goldArr"
    std::array<int, 10> stepExp{};   // "expArr"
};
