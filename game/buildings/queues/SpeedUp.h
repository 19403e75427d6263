#pragma once

/// What a speed-up item can hasten. An item of the first kind hastens all.
namespace SpeedUp {
enum : int {
    All = 1,
    Training = 3,
    Healing = 4,
    Forts = 5,
    Research = 6,
    Building = 7,
    Forging = 8,
    Village = 9,
    Alchemy = 10,
    Crafting = 11,
};
}  // namespace SpeedUp
