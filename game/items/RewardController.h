#pragma once

#include "engine/base/Values.h"

#include <string>
#include <string_view>

/// What rewards are made of.
class RewardController : public engine::Object {
public:
    static RewardController* getInstance();

    /// The name of a reward, see RewardType. `value` is the id of an item or a piece of equipment, else the amount.
    std::string getNameByType(int type, int value) const;
    /// Gives the player rewards, and shows them when asked.
    void retReward(const engine::Array* rewards, bool show);
    /// The rewards that a text such as "goods,200101,3|exp,0,500" lists, each with its "t", "id" and "v".
    engine::Array* getBossReward(std::string_view text) const;
};
