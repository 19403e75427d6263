#pragma once

#include <string>
#include <vector>

namespace engine {
class Node;
}

/// A picture or an item, and what stands below it.
struct FlyingReward {
    std::string picture;
    int itemId = 0;
    std::string caption;
};

enum class RewardFlight { ToResources, ToBag };

/// Shows rewards in rows of five in the middle of the screen, from where they fly away. Nothing can be touched meanwhile.
void flyRewards(const std::vector<FlyingReward>& rewards, RewardFlight flight);
/// The same for one picture, which stops so far above the middle on its way.
void flyIntoBag(engine::Node* picture, float rise);
/// One of an item that was made, in a glow.
void flyGain(int itemId);
