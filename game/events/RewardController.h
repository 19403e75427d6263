#pragma once

#include "engine/base/Object.h"

#include <string>

/// Knows the kinds of rewards, see RewardType: what players call them and how they reach the player.
class RewardController : public engine::Object {
public:
    static RewardController* getInstance();

    /// The name of a reward. `value` is the id of an item or a piece of equipment, else the amount.
    std::string getNameByType(int type, int value) const;
};
