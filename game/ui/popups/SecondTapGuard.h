#pragma once

#include "engine/input/Touch.h"

#include <optional>

/// Keeps the second tap of a double tap from what the first has opened or uncovered: it would answer a question that nobody has
/// read yet, or open what lay behind. Whoever has seen what came up taps later than that.
class SecondTapGuard : public engine::TouchListener {
public:
    SecondTapGuard();

private:
    struct Tap {
        engine::Vec2 place;
        int aim;          // see `aimOf`
        double lastHeld;  // when the finger was last known to be down
    };

    /// What the player means to tap: the view in front, or the way back from it, which he may tap for one view after the other.
    static int aimOf(const engine::Touch& touch);
    bool isSecond(const Tap& tap) const;

    std::optional<Tap> m_first;
};
