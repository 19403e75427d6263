/*
 * Puts nodes into a fresh scene, runs it in one shared headless window and reads the picture back,
 * so that tests can ask for the colour at a place.
 */
#include "tests/engine/draw/Screen.h"

#include "engine/scene/Director.h"

using namespace engine;

namespace tests {

Window& window() {
    // Never closed: the leak checker could not tell the graphics driver's blocks apart once the driver is unloaded.
    static Window* window = Window::open({.title = "tests", .width = 640, .height = 480, .headless = true}).release();
    if (!window) throw std::runtime_error("no window to draw in");
    Director::shared().setWinSize({640, 480});
    return *window;
}

Image shown(std::initializer_list<Node*> nodes) {
    auto& screen = window();
    auto* scene = Scene::create();
    for (auto* node : nodes) scene->addChild(node);
    Director::shared().runScene(scene);
    return screen.capture();
}

Image shown(Node* node) { return shown({node}); }

Color4 colorAt(const Image& image, float x, float y) {
    // Rows are stored from the top while y counts from the bottom: in a picture 480 high, y 300
    // reads row 180. So y must be greater than 0, as 0 would give row 480, one past the last.
    auto* pixel = &image.pixels[(size_t(float(image.height) - y) * size_t(image.width) + size_t(x)) * 4];
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

Texture* picture(int width, std::initializer_list<Color4> pixels) {
    // The height is the count of pixels divided by the width, so the rows must be full: 6 pixels
    // at width 3 make 2 rows.
    Image image{width, int(pixels.size()) / width, {}};
    for (auto color : pixels) {
        auto held = premultiplied(color);
        image.pixels.insert(image.pixels.end(), {held.r, held.g, held.b, held.a});
    }
    auto* texture = Texture::create(std::move(image));
    texture->setSmooth(false);
    return texture;
}

}  // namespace tests
