#pragma once

#include "engine/base/Values.h"

/// Gives the player his rewards and lets them fly across the screen.
class GCMRewardController : public engine::Object {
public:
    static GCMRewardController* getInstance();

    /// What of a reply's rewards flies, as the next function takes it.
    engine::Array* getFlyArr(const engine::Array* rewards) const;
    void flyToolReward(const engine::Array* items);
};
