/*
 * Checks how texts and pictures are prepared for the screen: coloured runs of text, scaling, hues,
 * frame animations and screenshots. The text and colour tests just compare results, while the
 * animation and the screenshot put a scene into the shared Director and step or draw it. Those two
 * finish with an empty scene, and the screenshot test also gives back the window size, because
 * later tests use the same Director.
 */
#include "engine/scene/Director.h"
#include "engine/system/Window.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/RichTexts.h"
#include "tests/game/screens/Screenshot.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace CCCommonUtils;
using testing::ElementsAre;

namespace {

// Writes each run as "tag text r,g,b" so that a whole text compares at once. The colour 9,8,7
// marks runs that got none of their own.
std::vector<std::string> runsOf(std::string_view text) {
    std::vector<std::string> runs;
    for (auto& run : getRichText(text, 300, 20, {9, 8, 7}, {})->getRuns())
        runs.push_back(fmt::format("{} {} {},{},{}", run.tag, run.text, run.color.r, run.color.g, run.color.b));
    return runs;
}

// Colour parts wrap at a byte, so 300 becomes 300 - 256 = 44. A colour with too few parts leaves
// the default, a stray closing tag and an unclosed opening one stay in the text, and a text that
// ends in a tag gets an empty last run.
TEST(RichTextsTest, ColoursMarkedPassages) {
    EXPECT_THAT(runsOf("plain & simple"), ElementsAre("0 plain & simple 9,8,7"));
    EXPECT_THAT(runsOf(R"(a<a color="255,0,300">b</a><a color="1,2,3">c</a>)"),
                ElementsAre("0 a 9,8,7", "1 b 255,0,44", "2 c 1,2,3", "3  9,8,7"));
    EXPECT_THAT(runsOf(R"(<a color="5">b</a> c</a>)"), ElementsAre("0 b 9,8,7", "1  c</a> 9,8,7")) << "nothing is lost";
    EXPECT_THAT(runsOf(R"(x <a color="1,2,3">open)"), ElementsAre(R"(0 x <a color="1,2,3">open 9,8,7)"));
}

// The longer side decides: 100 / 200 = 0.5 shrinks, while 100 / 50 = 2 applies just when enlarging
// is allowed. An empty size keeps the scale 1 instead of dividing by zero.
TEST(SpritesTest, FitsPicturesIntoASize) {
    struct Case {
        Size size;
        bool enlarge;
        float scale;
    };
    for (auto& [size, enlarge, scale] :
         {Case{{50, 20}, false, 1}, {{50, 20}, true, 2}, {{50, 200}, false, 0.5f}, {{}, true, 1}}) {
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
    // A new object for each number, since the frames are told apart by comparing pointers.
    auto frame = [] { return SpriteFrame::create(Texture::create(Image{1, 1, {0, 0, 0, 255}}), {0, 0, 1, 1}); };
    for (int number : {1, 2, 4}) FrameCache::shared().addFrame(fmt::format("series_{}.png", number), frame());
    auto shown = [](int number) { return FrameCache::shared().getFrame(fmt::format("series_{}.png", number)); };

    Ref<Scene> scene = Scene::create();
    auto* sprite = Sprite::create();
    scene->addChild(sprite);
    Director::shared().runScene(scene);
    // Number 3 was not added and is passed over. The last argument counts from zero, so 1 shows
    // the second frame until the first step.
    makeEffectSpr(sprite, "series_%d.png", 4, 0.1f, 1);
    EXPECT_EQ(sprite->getFrame(), shown(2)) << "the one to begin with";
    std::vector<int> seen;
    for (int step = 0; step < 7; ++step) {
        Director::shared().step(step ? 0.1f : 0.05f);  // looks halfway between two changes
        for (int number : {1, 2, 4}) {
            if (sprite->getFrame() == shown(number)) seen.push_back(number);
        }
    }
    EXPECT_THAT(seen, ElementsAre(1, 2, 4, 1, 2, 4, 1));

    // A series without a single frame also ends the animation that was running.
    makeEffectSpr(sprite, "nowhere_%d.png", 4, 0.1f);
    EXPECT_FALSE(sprite->hasRunningActions());
    Director::shared().runScene(Scene::create());
    Director::shared().step();
}

TEST(ScreenshotTest, ShowsTheWholeWindowWhoeverElseWouldOpenOne) {
    auto& director = Director::shared();
    Size size = director.getWinSize();
    director.setWinSize(tallWindow);
    auto* sprite = Sprite::create(Texture::create(Image{1, 1, {100, 210, 0, 255}}));
    sprite->setAnchorPoint({});
    // One pixel scaled to the window's height covers its smaller width as well.
    sprite->setScale(tallWindow.height);
    auto* scene = Scene::create();
    scene->addChild(sprite);
    director.runScene(scene);
    screenshot();

    EXPECT_FALSE(Window::open({.title = "", .width = 64, .height = 64, .headless = true}));
    auto shown = screenshot();
    EXPECT_EQ(shown.width, int(tallWindow.width));
    EXPECT_EQ(shown.height, int(tallWindow.height));
    // A pixel takes four bytes, with green as the second; pixel width - 1 is the end of the first
    // row.
    auto greenAt = [&](size_t pixel) { return int(shown.pixels.at(pixel * 4 + 1)); };
    EXPECT_NEAR(greenAt(size_t(shown.width) - 1), 210, 1) << "the corner farthest from where a smaller window would lie";

    director.runScene(Scene::create());
    director.step();
    director.setWinSize(size);
}

}  // namespace
