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

/// Shows rewards in rows of five in the middle of the screen, from where they fly away. The player may go on meanwhile.
void flyRewards(const std::vector<FlyingReward>& rewards, RewardFlight flight);
/// Keeps the screen from taps until all that flies has landed. That is for a reward whose button now takes a price.
void keepTapsUntilLanded();
/// Lets one picture fly into the bag. On its way it rests, `rise` above the middle of the screen.
void flyIntoBag(engine::Node* picture, float rise);
/// Shows that the player has made an item: it appears in a glow, and flies into the bag.
void flyGain(int itemId);
