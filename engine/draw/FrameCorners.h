#pragma once

#include "engine/draw/SpriteFrame.h"

namespace engine {

/// The corners of a frame's visible part, in the order a canvas takes them: their places around the whole picture's centre,
/// and where they lie in the texture.
struct FrameCorners {
    Vec2 place[4];
    Vec2 texture[4];

    FrameCorners() = default;
    explicit FrameCorners(const SpriteFrame& frame);
};

}  // namespace engine
