#include "tests/game/screens/Screenshot.h"

#include "engine/scene/Director.h"
#include "engine/system/Screen.h"
#include "engine/system/Window.h"

using namespace engine;

namespace {

/// The program's only window, as high as any screen. Never closed: a driver that is unloaded leaves memory behind, which the
/// leak checker could not tell from ours.
Window& window() {
    static auto* window = [] {
        auto device = Screen::shared();
        Size design = Director::shared().getWinSize();
        auto opened = Window::open({"screens", int(tallWindow.width), int(tallWindow.height), true});
        Screen::shared() = device;  // the game goes on knowing nothing of it
        Director::shared().setWinSize(design);
        return opened.release();
    }();
    if (!window) throw std::runtime_error("there is no way to draw");
    return *window;
}

void cutAbove(Image& image, int height) {
    constexpr int bytesPerPixel = 4;
    int rowsAbove = image.height - height;
    image.pixels.erase(image.pixels.begin(), image.pixels.begin() + rowsAbove * image.width * bytesPerPixel);
    image.height = height;
}

}  // namespace

Image screenshot() {
    auto& director = Director::shared();
    Size size = director.getWinSize();
    auto& screen = window();
    director.setWinSize(tallWindow);
    Image image = screen.capture();
    director.setWinSize(size);
    cutAbove(image, int(size.height));
    return image;
}

void saveScreenshot(const std::filesystem::path& file) {
    std::filesystem::create_directories(file.parent_path());
    EXPECT_TRUE(screenshot().savePng(file)) << file;
}
