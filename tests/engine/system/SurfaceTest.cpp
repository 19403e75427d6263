/*
 * Checks how a Surface fits the design into its pixels: the size it picks for upright screens, the
 * bars and clipping in a captured picture, and the way between pixels and points of the design.
 */
#include "engine/draw/ColorLayer.h"
#include "engine/draw/text/Fonts.h"
#include "engine/scene/Director.h"
#include "engine/system/Screen.h"
#include "engine/system/Surface.h"
#include "engine/widgets/ScrollView.h"
#include "tests/engine/draw/Screen.h"

using namespace engine;
using namespace tests;

namespace {

TEST(Surface, TheDesignIsUpright) {
    const std::pair<Size, float> heights[] = {{{320, 568}, 1136}, {{1080, 2160}, 1280}, {{1280, 720}, 1136}, {{100, 900}, 1500}};
    // The width is 640 and the height follows the screen's shape within bounds: 1280 by 720 would
    // give 360 and gets 1136, 100 by 900 would give 5760 and gets 1500.
    for (auto [pixels, height] : heights) EXPECT_EQ(uprightDesign(pixels), (Size{640, height})) << pixels.width;
}

TEST(Surface, ShowsClipsAndIsTouchedBetweenBars) {
    window();
    // A copy, since the surface changes the shared screen; it is put back at the end for later
    // tests.
    Screen before = Screen::shared();
    Surface surface({300, 600}, {640, 1280});
    surface.resize({640, 320});  // the design is 160 pixels wide, from 240 on

    auto* scene = Scene::create();
    auto* wall = ColorLayer::create(red, {2000, 2000});
    wall->setPosition(-500, 0);
    scene->addChild(wall);
    auto* clip = ScrollView::create({320, 640});
    clip->addChild(ColorLayer::create(green, {2000, 2000}));
    scene->addChild(clip);
    Director::shared().runScene(scene);

    Image image = surface.capture();
    // At a quarter of the size, the clip's 320 units cover pixels 240 to 319 and the wall shows up
    // to 399. Both layers are larger than that, so the dark bars prove the clipping.
    const std::pair<float, Color4> row[] = {{239, dark}, {240, green}, {319, green}, {320, red}, {399, red}, {400, dark}};
    for (auto [x, color] : row) EXPECT_EQ(colorAt(image, x, 100), color) << x;
    // 40 pixels from the left bar make 160 units; 20 pixels from the top make 80, and as y counts
    // from below, 1280 - 80 = 1200.
    EXPECT_EQ(surface.placeOf({280, 20}), (Vec2{160, 1200}));
    EXPECT_EQ(surface.pixelOf({160, 1200}), (Vec2{280, 20}));

    Director::shared().runScene(nullptr);
    Screen::shared() = before;
    Fonts::shared().setPixelsPerUnit(1);
}

}  // namespace
