#pragma once

#include "game/models/items/RewardInfo.h"

#include <vector>

/// Gives the player rewards and lets them fly across the screen. It also keeps those that came with a notice on the device.
///
/// A list of pairs has names and amounts in turn: "wood", 800, "gold", 5. Generals and equipment have their id for an amount.
class GCMRewardController : public engine::Object {
public:
    static GCMRewardController* getInstance();

    /// Applies a reply that names new totals by key, and returns the gains as pairs. Nothing flies.
    engine::Array* retReward(const engine::Dictionary* totals);
    /// Applies a list of rewards, and returns the gains as pairs. In the list each item's "count" becomes the number gained.
    engine::Array* retReward2(const engine::Array* rewards, bool fly);

    /// What of a list of rewards can fly: pairs, and the records of items. `flyReward` and `flyToolReward` take either.
    engine::Array* getFlyArr(const engine::Array* rewards) const;
    /// Lets rewards fly up to the bar of resources.
    void flyReward(const engine::Array* pairs);
    /// Lets items fly down into the bag. Those that do not name their "rewardAdd" must fly before they are given.
    void flyToolReward(const engine::Array* items);
    std::string getPicByType(std::string_view name, int value) const;

    /// Notes the rewards that came with a notice on the device.
    void initGCMRewardData(const engine::Dictionary* data);

    // Nothing in the game calls these.
    /// Claims the first of the rewards that came with a notice.
    void sendReward(const std::string& activityId);

    std::vector<GCMRewardInfo> waitingRewards;  // those with a notice, until they are claimed
};

inline GCMRewardController& rewardFlights() { return *GCMRewardController::getInstance(); }
