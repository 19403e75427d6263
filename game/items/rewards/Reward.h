#pragma once

#include "engine/base/Values.h"

#include <string>
#include <vector>

/// One entry of a list of rewards as a player reads it. Servers write items in two shapes, "id" with "num" and "itemId" with
/// "count"; both are read here.
struct Reward {
    /// What a quest or a chest will give.
    static Reward promised(const engine::Dictionary* entry);
    /// What a reply gives, read before it is applied: there an item's "count" is all that the player has afterwards.
    static Reward granted(const engine::Dictionary* entry);
    /// All that a reply gives, equal things in one.
    static std::vector<Reward> allGranted(const engine::Array* list);
    /// All that a list promises; none for null.
    static std::vector<Reward> allPromised(const engine::Array* list);
    /// How many of an item its record in a reply adds to the bag.
    static int64_t gainOf(const engine::Dictionary* item);

    /// How much the player has of a type of reward that is counted.
    static int64_t totalOf(int type);
    static void setTotal(int type, int64_t total);

    std::string name() const;
    /// The name, and for equipment its level.
    std::string fullName() const;
    std::string picture() const;
    /// What an item or a piece of equipment is good for; empty for other types.
    std::string description() const;

    int type = 0;  // see `Resource` up to `Power`, and `RewardType`
    int id = 0;    // of an item or a piece of equipment
    int64_t amount = 0;
};
