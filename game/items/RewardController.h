#pragma once

#include "engine/base/Values.h"

#include <string_view>

/// What rewards are made of.
class RewardController : public engine::Object {
public:
    static RewardController* getInstance();

    /// The rewards that a text such as "goods,200101,3|exp,0,500" lists, each with its "t", "id" and "v".
    engine::Array* getBossReward(std::string_view text) const;
};
