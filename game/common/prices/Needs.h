#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

/// One of the things that an order takes, set against what the player has.
struct Need {
    int64_t needed = 0, held = 0;
    int itemId = 0;  // of gear

    int missing() const { return int(std::clamp<int64_t>(needed - held, 0, std::numeric_limits<int>::max())); }
    bool isShort() const { return needed > held; }
};

/// How much of each kind of goods the player lacks for something.
struct MissingGoods {
    int wood = 0, stone = 0, iron = 0, food = 0, silver = 0, steel = 0;
    int reserves = 0;  // soldiers
    int item = 0;      // its id
    int itemCount = 0;
    bool operator==(const MissingGoods&) const = default;
};

/// What is missing, and what it costs in gold.
struct Shortage {
    MissingGoods goods;
    int gold = 0;
};
