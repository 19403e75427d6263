#include "engine/scene/Director.h"
#include "engine/system/Window.h"
#include "game/ui/pictures/FilterSprite.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/RichTexts.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace CCCommonUtils;
using testing::ElementsAre;

namespace {

std::vector<std::string> runsOf(std::string_view text) {
    std::vector<std::string> runs;
    for (auto& run : getRichText(text, 300, 20, {9, 8, 7}, {})->getRuns())
        runs.push_back(fmt::format("{} {} {},{},{}", run.tag, run.text, run.color.r, run.color.g, run.color.b));
    return runs;
}

TEST(RichTextsTest, ColoursMarkedPassages) {
    EXPECT_THAT(runsOf("plain & simple"), ElementsAre("0 plain & simple 9,8,7"));
    EXPECT_THAT(runsOf(R"(a<a color="255,0,300">b</a><a color="1,2,3">c</a>)"),
                ElementsAre("0 a 9,8,7", "1 b 255,0,44", "2 c 1,2,3", "3  9,8,7"));
    EXPECT_THAT(runsOf(R"(<a color="5">b</a> c</a>)"), ElementsAre("0 b 9,8,7", "1  c</a> 9,8,7")) << "nothing is lost";
    EXPECT_THAT(runsOf(R"(x <a color="1,2,3">open)"), ElementsAre(R"(0 x <a color="1,2,3">open 9,8,7)"));
}

TEST(SpritesTest, FitsPicturesIntoASize) {
    struct Case {
        Size size;
        bool enlarge;
        float scale;
    };
    for (auto& [size, enlarge, scale] : {Case{{50, 20}, false, 1}, {{50, 20}, true, 2}, {{50, 200}, false, 0.5f}, {{}, true, 1}}) {
        auto* node = Node::create();
        node->setContentSize(size);
        setSpriteMaxSize(node, 100, enlarge);
        EXPECT_EQ(node->getScale(), scale) << size.width << " " << enlarge;
    }
}

TEST(SpritesTest, TurnsHuesIntoColours) {
    EXPECT_EQ(covertHSBToRGB(0, 0, 1), white);
    EXPECT_EQ(covertHSBToRGB(120, 1, 1), (Color3{0, 255, 0}));
    EXPECT_EQ(covertHSBToRGB(300, 1, 1), (Color3{255, 0, 255}));
    EXPECT_EQ(covertHSBToRGB(-1, 1, 1), black);
}

TEST(SpritesTest, RunsSeriesOfFramesWithGaps) {
    auto frame = [] { return SpriteFrame::create(Texture::create(Image{1, 1, {0, 0, 0, 255}}), {0, 0, 1, 1}); };
    for (int number : {1, 2, 4}) FrameCache::shared().addFrame(fmt::format("series_{}.png", number), frame());
    auto shown = [](int number) { return FrameCache::shared().getFrame(fmt::format("series_{}.png", number)); };

    Ref<Scene> scene = Scene::create();
    auto* sprite = Sprite::create();
    scene->addChild(sprite);
    Director::shared().runScene(scene);
    makeEffectSpr(sprite, "series_%d.png", 4, 0.1f, 1);
    EXPECT_EQ(sprite->getFrame(), shown(2)) << "the one to begin with";
    std::vector<int> seen;
    for (int step = 0; step < 7; ++step) {
        Director::shared().step(step ? 0.1f : 0.05f);
        for (int number : {1, 2, 4}) {
            if (sprite->getFrame() == shown(number)) seen.push_back(number);
        }
    }
    EXPECT_THAT(seen, ElementsAre(1, 2, 4, 1, 2, 4, 1));

    makeEffectSpr(sprite, "nowhere_%d.png", 4, 0.1f);
    EXPECT_FALSE(sprite->hasRunningActions());
    Director::shared().runScene(Scene::create());
    Director::shared().step();
}

/// Colours as they come out on the screen.
TEST(SpritesTest, FiltersColours) {
    // Never closed: the leak checker could not tell the graphics driver's blocks apart once the driver is unloaded.
    static auto* window = Window::open({.title = "", .width = 64, .height = 64, .headless = true}).release();
    ASSERT_TRUE(window);
    auto* picture = Sprite::create(Texture::create(Image{1, 1, {100, 210, 0, 255}}));
    auto* filtered = FilterSprite::create();
    filtered->setFrame(picture->getFrame());
    filtered->setParam(white, 0, 1, 0);

    struct Case {
        Sprite* sprite;
        int red, green, blue;
    };
    for (auto& [sprite, red, green, blue] : {Case{graylightWithCCSprite(picture, true), 150, 255, 50},
                                             {graylightWithCCSprite(picture, false), 104, 104, 104}, {filtered, 159, 159, 159}}) {
        auto* scene = Scene::create();
        sprite->setAnchorPoint({});
        sprite->setScale(640);
        scene->addChild(sprite);
        Director::shared().runScene(scene);
        auto shown = window->capture();
        EXPECT_NEAR(shown.pixels[0], red, 1);
        EXPECT_NEAR(shown.pixels[1], green, 1);
        EXPECT_NEAR(shown.pixels[2], blue, 1);
    }
    Director::shared().runScene(Scene::create());
    Director::shared().step();
}

}  // namespace
