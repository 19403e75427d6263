#pragma once

#include "engine/draw/Canvas.h"
#include "engine/scene/Node.h"

namespace engine {

/// A rectangle of plain colour, as large as its content size.
class ColorLayer : public Node {
public:
    static ColorLayer* create(Color4 color, Size size);
    static ColorLayer* create(Color4 color);  // as large as the window
    ColorLayer(Color4 color, Size size);

    void setBlend(Blend blend);

protected:
    void draw(Canvas& canvas, const Transform& world) override;

private:
    Blend m_blend;
};

}  // namespace engine
