#pragma once

#include "engine/draw/NineSlice.h"
#include "game/base/CCSafeObject.h"

/// Frames what the tutorial wants tapped, and points at it.
class ArrowAni : public engine::Node {
public:
    enum Side : int { Below = 1, Above = 2, Right = 3, Left = 4 };  // where the arrow stands; others hide it

    /// Nothing depends on the number.
    static ArrowAni* create(float value) { return engine::make<ArrowAni>(value); }
    explicit ArrowAni(float);

    /// Frames something and swings the arrow at it. `point` is the lower left corner of what is framed. A width or height of 0
    /// stands for 100.
    void play(engine::Vec2 point, float width, float height, int side);
    void stop() { m_arrow->stopAllActions(); }

private:
    CCSafeObject<engine::NineSlice> m_frame;
    CCSafeObject<engine::Sprite> m_arrow;
};
