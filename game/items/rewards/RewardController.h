#pragma once

#include "engine/base/Values.h"

#include <string>
#include <string_view>

/// Gives the player the rewards that a reply lists, and knows the name and the picture of each type. See `Reward` for reading a
/// single one, and `GCMRewardController` for rewards that fly across the screen.
class RewardController : public engine::Object {
public:
    static RewardController* getInstance();

    /// Applies a list of rewards and empties it. Returns a line that tells what was gained.
    std::string retReward(engine::Array* rewards);

    // `value` is the id of an item or a piece of equipment; other types ignore it.
    std::string getNameByType(int type, int value = 0) const;
    std::string getPicByType(int type, int value = 0) const;
    /// The type that a key such as "wood" or "goods" stands for; silver for an unknown one.
    static int getTypeByName(std::string_view key);
    /// The key of a type; empty for an unknown one.
    static std::string_view keyOf(int type);

    /// The rewards that a text such as "goods,200101,3|exp,0,500" lists, each with its "t", "id" and "v".
    engine::Array* getBossReward(std::string_view text) const;
    /// The amounts that a dictionary names by key, each with its "type", "value" and "notCollect".
    engine::Array* getRewardArr(const engine::Dictionary* amounts) const;

    // Nothing in the game calls these.
    /// What `retReward` would give, three numbers for each: type, amount or id, number of items. Null for no rewards.
    engine::Array* retRewardArr(const engine::Array* rewards) const;
    /// One reward of what `retRewardArr` gives; "" and 0 beyond its end.
    std::string getRewardNameInArrayByIndex(const engine::Array* rewards, int index) const;
    int64_t getRewardCountInArrayByIndex(const engine::Array* rewards, int index) const;
};

inline RewardController& rewardKeeper() { return *RewardController::getInstance(); }

/// Applies a list of rewards and empties it, and tells the player in a banner what he has gained.
void giveAndTell(engine::Array* rewards);
