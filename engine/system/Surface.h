#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Image.h"

#include <memory>

namespace engine {

class Renderer;

/// How many units wide the design is, on every screen.
inline constexpr float designWidth = 640;

/// The design for a screen, of the screen's shape.
Size designOf(Size pixels);
/// The design for a screen, held within the shapes of upright phones and tablets.
Size uprightDesign(Size pixels);

/// False for a place under the bars, where no finger may land: things wait there that are not to be seen.
bool isInDesign(Vec2 place);

/// The pixels on which the director's pictures are shown, a window's or a phone's. The design keeps its shape on them: as
/// large as fits, in the middle, with black bars where it does not reach.
class Surface {
public:
    /// The director's window size becomes `design`.
    Surface(Size pixels, Size design);
    ~Surface();

    void resize(Size pixels);
    /// Draws the director's picture. Needs a graphics context, which may be another one each time.
    void draw();
    Image capture();

    /// Where a pixel, counted from the upper left corner, lies in the design; and the other way round.
    Vec2 placeOf(Vec2 pixel) const;
    Vec2 pixelOf(Vec2 place) const;

    Size pixels() const { return m_pixels; }
    const Renderer& renderer() const { return *m_renderer; }

private:
    Rect shownArea() const;

    Size m_pixels;
    std::unique_ptr<Renderer> m_renderer;
    uint32_t m_context = 0;  // the renderer's
};

}  // namespace engine
