/*
 * Fits a design of 640 units' width onto a rectangle of pixels. `shownArea` works out the fit anew
 * for drawing, resizing and both conversions of places, so they agree after a change of size. It
 * reads the director's window size, which the constructor therefore sets before anything else.
 */
#include "engine/system/Surface.h"

#include "engine/draw/GraphicsContext.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/text/Fonts.h"
#include "engine/scene/Director.h"
#include "engine/system/Screen.h"

namespace engine {

Size designOf(Size pixels) { return {designWidth, designWidth * pixels.height / pixels.width}; }

// 1080 x 1920 pixels give a height of about 1138, which stays. 1920 x 1080 would give 360, below
// the lowest, and so gets 1136.
Size uprightDesign(Size pixels) {
    constexpr float lowest = 852, usual = 1136, highest = 1500;
    float height = designOf(pixels).height;
    return {designWidth, height < lowest ? usual : std::min(height, highest)};
}

bool isInDesign(Vec2 place) { return Rect({}, Director::shared().getWinSize()).contains(place); }

Surface::Surface(Size pixels, Size design) : m_pixels(pixels) {
    Director::shared().setWinSize(design);
    Screen::shared().pixels = shownArea().size;  // first, so that `resize` leaves the dots per inch as they are
    resize(pixels);
}

Surface::~Surface() = default;

void Surface::resize(Size pixels) {
    if (pixels.width < 1 || pixels.height < 1) return;
    m_pixels = pixels;
    Size shown = shownArea().size;
    auto& screen = Screen::shared();
    // When the shown width falls from 640 to 320 pixels, the dots per inch halve and the width in
    // inches stays.
    screen.dotsPerInch *= shown.width / screen.pixels.width;  // a phone does not turn into a tablet
    screen.pixels = shown;
    Fonts::shared().setPixelsPerUnit(shown.width / Director::shared().getWinSize().width);
    Director::shared().renewPicture();
}

void Surface::draw() {
    // A renderer's buffers belong to one context, so another context gets a new renderer.
    if (m_context != GraphicsContext::current()) {
        m_context = GraphicsContext::current();
        m_renderer = std::make_unique<Renderer>();
    }
    auto& director = Director::shared();
    auto& picture = director.picture();
    m_renderer->draw(picture, director.getWinSize(), shownArea(), director.pictureNumber());
}

Image Surface::capture() {
    draw();  // after a swap nobody knows what the hidden buffer holds
    return m_renderer->capture(m_pixels);
}

Vec2 Surface::placeOf(Vec2 pixel) const {
    Rect area = shownArea();
    Vec2 inArea = Vec2{pixel.x, m_pixels.height - pixel.y} - area.origin;
    return inArea * (Director::shared().getWinSize().width / area.size.width);
}

Vec2 Surface::pixelOf(Vec2 place) const {
    Rect area = shownArea();
    Vec2 upwards = area.origin + place * (area.size.width / Director::shared().getWinSize().width);
    return {upwards.x, m_pixels.height - upwards.y};
}

/// In whole pixels, from the lower left corner.
Rect Surface::shownArea() const {
    // With a design of 640 x 1136 on 1920 x 1080 pixels, the height sets the scale: the area is
    // 608 x 1080 and begins at x = 656.
    Size design = Director::shared().getWinSize();
    float scale = std::min(m_pixels.width / design.width, m_pixels.height / design.height);
    Size size{std::max(std::round(design.width * scale), 1.f), std::max(std::round(design.height * scale), 1.f)};
    return Rect({std::floor((m_pixels.width - size.width) / 2), std::floor((m_pixels.height - size.height) / 2)}, size);
}

}  // namespace engine
