#pragma once

#include "engine/base/Object.h"

#include <cstdint>

/// The rewards that the port hands out: for time spent in the game, for each day, for new players.
class PortActController : public engine::Object {
public:
    static constexpr int noticeId = 89757;  // of the device's notice that the timed reward is ready

    static PortActController* getInstance();

    /// Whether the timed reward can be collected.
    bool isCanRwd() const;

    int64_t nextRewardTime = 0;  // of the timed reward, server time
};
