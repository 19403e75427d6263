#pragma once

/// What a speed-up item is for: its "type2". One of the first kind hastens all work.
namespace SpeedUp {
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
    VipTime = 12,  // prolongs it
};
}  // namespace SpeedUp
