#pragma once

#include "engine/base/Values.h"

/// Rewards that the server hands out on its own account, with a letter.
class GCMRewardController : public engine::Object {
public:
    static GCMRewardController* getInstance();

    void initGCMRewardData(const engine::Dictionary* data);
};
