#pragma once

class ToolInfo;

namespace SpeedUp {

/// What a speed-up item is for: its "type2". One of the first kind hastens all work of the city and its villages.
enum : int {
    All = 1,
    Marches = 2,
    Training = 3,
    Healing = 4,
    Forts = 5,
    Research = 6,
    Building = 7,
    Forging = 8,
    Village = 9,
    Alchemy = 10,
    Crafting = 11,
    VipTime = 12,  // prolongs the VIP time
};

/// Whether an item is a speed-up for such work.
bool fits(const ToolInfo& item, int kind);

/// Whether there is no wait left to shorten, which the player is told then.
bool tellIfNotNeeded(double secondsLeft);

}  // namespace SpeedUp
