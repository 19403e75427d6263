/*
 * Holds a RichText against a Label with the same words, then checks which run lies at a place,
 * which link a tap reports and what colours are drawn. The layout cases ask the widget directly,
 * without a scene. The tap case needs a running scene: touches go through the shared dispatcher,
 * with a director step after each, and come back through the run handler.
 */
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RichText.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(RichText, WrapsRunsAsOneText) {
    auto* rich = RichText::create();
    auto* label = Label::create("Your scouts have found a hidden camp near the river", 22);
    rich->addRun({.tag = 0, .text = "Your scouts have found ", .fontSize = 22});
    rich->addRun({.tag = 1, .text = "a hidden", .color = {255, 0, 0}, .fontSize = 22});
    rich->addRun({.tag = 2, .text = " camp near the river", .fontSize = 22});
    // Splitting the text into runs must not change where it wraps, so both widgets get the same
    // width before each comparison.
    for (float width : {0.f, 120.f, 250.f, 400.f}) {
        rich->setDimensions({width, 0});
        label->setDimensions({width, 0});
        EXPECT_EQ(rich->getLineCount(), label->getLineCount()) << width;
        EXPECT_NEAR(rich->getContentSize().width, label->getContentSize().width, 0.01f);
        EXPECT_NEAR(rich->getContentSize().height, label->getContentSize().height, 0.01f);
    }
}

TEST(RichText, KnowsTheRunAtAPlace) {
    auto* rich = RichText::create();
    rich->setDimensions({400, 0});
    rich->setLineHeight(30);
    rich->addRun({.tag = 7, .text = "See "});
    rich->addRun({.tag = 8, .text = "the rules", .link = "https://example.com/rules"});
    rich->addLineBreak();
    rich->addRun({.tag = 9, .text = "or ask", .fontSize = 12});
    // Two lines of 30 make the height of 60, and the width is the 400 that was set, not that of
    // the text.
    ASSERT_EQ(rich->getContentSize(), (Size{400, 60}));

    struct Case {
        Vec2 place;
        int tag;  // -1 for none
    };
    // Heights count from the bottom: 45 lies in the upper line, 15 in the lower, and 70 above
    // both.
    for (auto& [place, tag] : {Case{{5, 45}, 7}, {{90, 45}, 8}, {{5, 15}, 9}, {{390, 45}, -1}, {{90, 15}, -1}, {{5, 70}, -1}}) {
        auto* run = rich->runAt(place);
        EXPECT_EQ(run ? run->tag : -1, tag) << place.x << ' ' << place.y;
    }
    EXPECT_EQ(rich->runAt({90, 45})->link, "https://example.com/rules");
}

TEST(RichText, TellsWhichRunWasTapped) {
    auto& director = Director::shared();
    auto* scene = Scene::create();
    auto* rich = RichText::create();
    std::vector<std::string> opened;
    rich->addRun({.text = "Read "});
    rich->addRun({.text = "the rules", .link = "rules"});
    rich->addRun({.text = " or "});
    rich->addRun({.text = "ask", .link = "help"});
    rich->setRunHandler([&](const RichText::Run& run) {
        // The link is copied first, since the next line may remove the very run that is being
        // reported.
        opened.push_back(run.link);
        if (run.link == "help") rich->removeAllRuns();
    });
    rich->setAnchorPoint({0, 0});
    rich->setPosition(100, 100);
    scene->addChild(rich);
    director.runScene(scene);

    // With its anchor at the lower left and its position at 100, the text ends here, so `end - 10`
    // falls on the last run.
    float end = 100 + rich->getContentSize().width;
    const std::pair<Vec2, Vec2> fingers[] = {
        {{200, 110}, {205, 112}},       // on the link
        {{200, 110}, {end - 10, 110}},  // from one link to the other
        {{200, 300}, {200, 300}},       // beside the text
        {{end - 10, 110}, {end - 10, 110}},
    };
    for (auto [down, up] : fingers) {
        EventDispatcher::shared().touchDown(0, down);
        director.step();
        EventDispatcher::shared().touchUp(0, up);
        director.step();
    }
    EXPECT_EQ(opened, (std::vector<std::string>{"rules", "help"}));
    EXPECT_EQ(rich->getContentSize(), Size{});
    // The handler refers to locals of this test, so the scene must not run on after it.
    director.runScene(nullptr);
    director.step();
}

TEST(RichText, DrawsEachRunInItsColour) {
    auto* rich = RichText::create();
    rich->addRun({.text = "a", .color = {255, 0, 0}});
    rich->addRun({.text = "b", .color = {0, 0, 255}, .opacity = 128});
    rich->setAnchorPoint({0, 0});
    Canvas canvas;
    canvas.begin({640, 960});
    rich->visit(canvas, {});
    ASSERT_EQ(canvas.vertices().size(), 8u);
    EXPECT_EQ(canvas.vertices()[0].color, Color4(255, 0, 0, 255));
    // Colours come premultiplied: blue is 255 * 128 / 255 = 128, the same as the alpha.
    EXPECT_EQ(canvas.vertices()[4].color, Color4(0, 0, 128, 128));
}

}  // namespace
