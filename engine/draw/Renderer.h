#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"

#include <memory>

namespace engine {

/// Hands finished pictures to the graphics chip (OpenGL ES 2). Needs a current context, see `Window`.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// Draws a picture of `design` size over the target's `pixels`, and black around them. `pictureNumber` tells whether the
    /// canvas has changed since the last call: an unchanged picture is drawn from what the chip already has.
    void draw(const Canvas& canvas, Size design, Rect pixels, uint64_t pictureNumber);
    /// Brings to the chip what a picture needs. Some textures are painted only now, which must not happen amid another picture.
    static void prepare(const Canvas& canvas);
    /// Draws a prepared picture over what is in the target, whose first row is the top one, as in a texture.
    void drawOntoTexture(const Canvas& canvas, Size size);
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
