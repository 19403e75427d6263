#include "tests/game/screens/Screenshot.h"

#include "engine/scene/Director.h"
#include "engine/system/Screen.h"
#include "engine/system/Window.h"

using namespace engine;

void saveScreenshot(const std::filesystem::path& file) {
    // Never closed, as a driver that is unloaded leaves memory behind. The game goes on knowing nothing of it.
    auto& director = Director::shared();
    Size size = director.getWinSize();
    static auto* window = [] {
        auto device = Screen::shared();
        auto opened = Window::open({"screens", int(tallWindow.width), int(tallWindow.height), true});
        Screen::shared() = device;
        return opened.release();
    }();
    ASSERT_TRUE(window) << "there is no way to draw";
    director.setWinSize(tallWindow);
    Image image = window->capture();
    director.setWinSize(size);

    constexpr int bytesPerPixel = 4;
    int rowsAbove = image.height - int(size.height);
    image.pixels.erase(image.pixels.begin(), image.pixels.begin() + rowsAbove * image.width * bytesPerPixel);
    image.height -= rowsAbove;
    std::filesystem::create_directories(file.parent_path());
    EXPECT_TRUE(image.savePng(file)) << file;
}
