#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"

#include <memory>

namespace engine {

/// Hands finished pictures to the graphics chip (OpenGL ES 2). Needs a current context, see `Window`.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// Draws a picture of `design` size over a target of `pixels`. `pictureNumber` tells whether the canvas has changed
    /// since the last call: an unchanged picture is drawn from what the chip already has.
    void draw(const Canvas& canvas, Size design, Size pixels, uint64_t pictureNumber);
    /// What was drawn last, as it stands in the target.
    Image capture(Size pixels) const;

    struct Statistics {
        size_t drawCalls = 0;
        size_t vertices = 0;
    };
    Statistics lastFrame() const;

private:
    struct Implementation;
    std::unique_ptr<Implementation> m;
};

}  // namespace engine
