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
        int aim;          // the view in front, or the way back from it
        double lastHeld;  // when the finger was last known to be down
    };

    bool isSecond(const Tap& tap) const;

    std::optional<Tap> m_first;
};
