#pragma once

#include "engine/draw/Sprite.h"

#include <string_view>

/// How a text leaves. Numbers have letters of their own.
enum class FloatingTypeEnum : int { Rise = 0, Grow = 1, RiseNumber = 2, Sink = 3, SinkNumber = 4 };

/// A short text over a node that moves, fades and is gone.
class CCFloatingText : public engine::Sprite {
public:
    static CCFloatingText* create(std::string_view text, int fontSize);

    void setFloatingType(FloatingTypeEnum type);
    void startAnimation();
};
