#pragma once

#include <algorithm>
#include <cmath>

/// How many seconds the game waits after a failure before it seeks its server again: a moment at first, then longer and longer,
/// up to a minute. Chance, from 0 to 1, scatters the players: after an outage they would else all come back in the same second.
inline float retryPause(int failures, float chance) {
    constexpr float first = 2, longest = 60;
    float pause = std::min(first * std::exp2(float(std::clamp(failures - 1, 0, 10))), longest);
    return pause * (1 + chance) / 2;
}
