#pragma once

#include "engine/base/Geometry.h"

namespace engine {

/// What the game must know of the device's screen. Without a window it has no size; a desktop's window stands for a phone.
struct Screen {
    static Screen& shared() {
        static Screen screen;
        return screen;
    }

    Size pixels;
    float dotsPerInch = 326;

    /// The screen's size from corner to corner.
    float inches() const { return Vec2{pixels.width, pixels.height}.length() / dotsPerInch; }
};

}  // namespace engine
