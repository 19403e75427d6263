#pragma once

#include "engine/base/Values.h"

/// Rewards that the server hands out on its own account, with a letter.
class GCMRewardController : public engine::Object {
public:
    static GCMRewardController* getInstance();

    void initGCMRewardData(const engine::Dictionary* data);

    /// What of a reply's rewards flies across the screen, as the next function takes it.
    engine::Array* getFlyArr(const engine::Array* rewards) const;
    void flyToolReward(const engine::Array* items);
};
