#pragma once

#include "engine/base/Object.h"

/// Names a kind of reward.
class RewardItem : public engine::Object {
public:
    std::string getItemName() const;

    int type = 0;
};
