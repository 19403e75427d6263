#pragma once

#include <string>
#include <vector>

/// A picture or an item, and what stands below it.
struct FlyingReward {
    std::string picture;
    int itemId = 0;
    std::string caption;
};

enum class RewardFlight { ToResources, ToBag };

/// Shows rewards in rows of five in the middle of the screen, from where they fly away. Nothing can be touched meanwhile.
void flyRewards(const std::vector<FlyingReward>& rewards, RewardFlight flight);
