/*
 * Checks timed effects of the interface by putting them on a scene, letting set amounts of time
 * pass and reading positions, visibility and children. The fixture first loads the common sprites
 * and sets up the particles, which the effects draw on. Effects that remove themselves are held by
 * a Ref where they are still read afterwards. Many checks reach into child nodes by position, so a
 * change in the order in which an effect adds its children breaks them.
 */
#include "engine/scene/Director.h"
#include "engine/system/Clock.h"
#include "game/hud/FlyCBuildView.h"
#include "game/quests/tutorial/ArrowAni.h"
#include "game/ui/animations/DropRdCCB.h"
#include "game/ui/animations/ParticleFireAni.h"
#include "game/ui/effects/ButtonLightEffect.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/hints/CCFloatingText.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "tests/game/ui/OwnScene.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

class Animations : public OwnScene {
protected:
    Animations() {
        CCLoadSprite::loadCommonResource();
        ParticleController::initParticle();
        Director::shared().step();
    }
};

TEST_F(Animations, TextsMoveAsTheirKindSaysAndLeave) {
    struct Case {
        FloatingTypeEnum type;
        float seconds, rise, scale;
        bool ownLetters;
    };
    // The first entry names Case and so gives the list its type; the others can then be bare
    // braces.
    for (auto& [type, seconds, rise, scale, ownLetters] : {Case{FloatingTypeEnum::Rise, 1.3f, 30, 1, true},
                                                           {FloatingTypeEnum::Grow, 1.3f, 30, 1.8f, true},
                                                           {FloatingTypeEnum::RiseNumber, 0.6f, 30, 1, false},
                                                           {FloatingTypeEnum::Sink, 0.6f, -30, 1, true},
                                                           {FloatingTypeEnum::SinkNumber, 0.6f, -30, 1, false}}) {
        SCOPED_TRACE(int(type));
        // The Ref keeps the text alive after it has left the scene, since its parent and height
        // are read once more at the end.
        Ref<CCFloatingText> text = shown(CCFloatingText::create("+5", 20));
        text->setFloatingType(type);
        text->startAnimation();
        // Looks just before and just after the end: a text of 1.3 seconds is still there at 1.2
        // and gone at 1.4.
        pass(seconds - 0.1f);
        EXPECT_TRUE(text->getParent());
        EXPECT_LT(text->getOpacity(), 255);
        EXPECT_NEAR(text->getScale(), scale, 0.01);
        EXPECT_EQ(dynamic_cast<Label&>(*text->getChildren().front()).getFont() == "arial", ownLetters);
        pass(0.2f);
        EXPECT_FALSE(text->getParent());
        EXPECT_NEAR(text->getPositionY(), rise, 0.01);
    }
}

TEST_F(Animations, FloatingNumbersHaveOneSign) {
    // Zero gets no plus even when a sign is asked for, and a negative number keeps just its own
    // minus.
    for (auto [value, withSign, text] : {std::tuple{5, true, "+5"}, {5, false, "5"}, {0, true, "0"}, {-5, true, "-5"}})
        EXPECT_EQ(dynamic_cast<Label&>(*CCFloatingText::create(value, withSign)->getChildren().front()).getString(), text);
}

TEST_F(Animations, TheArrowSwingsBesideWhatItPointsAt) {
    auto* arrow = shown(ArrowAni::create(0.1f));
    auto* picture = arrow->getChildren().back().get();
    float half = picture->getContentSize().height / 2;
    // A target of size 0 by 0 is treated as 100 by 100. The picture is therefore centred at 200 +
    // 50 = 250 and starts 50 above the target's top edge, at 300 + 100 + 50, plus half its own
    // height. Half a second later it has come down to the edge itself, at 400 plus that half.
    arrow->play({200, 300}, 0, 0, ArrowAni::Above);
    EXPECT_EQ(arrow->getChildren().front()->getBoundingBox(), Rect(200, 300, 100, 100));
    EXPECT_EQ(picture->getPosition(), (Vec2{250, 450 + half}));
    pass(0.5f);
    EXPECT_NEAR(picture->getPositionY(), 400 + half, 2);
    EXPECT_EQ(picture->getRotation(), 180);
    // With 0 as its last argument, play hides the picture.
    arrow->play({200, 300}, 50, 60, 0);
    EXPECT_FALSE(picture->isVisible());
}

TEST_F(Animations, FiresTakeOneTapAtATime) {
    auto* fire = shown(ParticleFireAni::create());
    auto* area = shown(Node::create());
    // Anchored at its corner, the area spans 0 to 100 both ways, so (50, 50) falls inside and
    // (500, 50) outside.
    area->setAnchorPoint({0, 0});
    area->setContentSize({100, 100});
    fire->setTouchArea(area);
    auto* flames = fire->getChildren()[1].get();  // in their bowl
    EXPECT_EQ(flames->getChildrenCount(), 4u);

    auto *inside = make<Touch>(0, Vec2{50, 50}), *outside = make<Touch>(0, Vec2{500, 50});
    EXPECT_TRUE(fire->onTouchBegan(inside));
    // A second touch is turned away until the first has ended.
    EXPECT_FALSE(fire->onTouchBegan(inside));
    fire->onTouchEnded(outside);
    // A touch that ends outside the area adds nothing to the fire's last child.
    EXPECT_EQ(fire->getChildren().back()->getChildrenCount(), 0u);
    fire->onTouchEnded(inside);
    EXPECT_EQ(flames->getChildrenCount(), 4u) << "the first tap never blows it out";
    bool wentOut = false, burnsAgain = false;
    // The test does not fix which tap puts the fire out or lights it again, so it taps up to 60
    // times and remembers whether each was seen.
    for (int tap = 0; tap < 60; ++tap) {
        fire->onTouchEnded(inside);
        wentOut |= flames->getChildrenCount() == 0;
        // Counts the four flames only once the fire has been out; otherwise the fire's first state
        // would pass for burning again.
        burnsAgain |= wentOut && flames->getChildrenCount() == 4;
    }
    EXPECT_TRUE(wentOut && burnsAgain);
}

TEST_F(Animations, DropsLeaveWhenTheyAreOver) {
    std::vector<Ref<Node>> all;
    for (int type : {0, 1, 2, 3, 5}) all.emplace_back(shown(DropRdCCB::create(type)));
    // At 2.9 seconds type 0 must still be dropping; by 3.9 all five types must have removed
    // themselves.
    pass(2.9f);
    EXPECT_TRUE(all[0]->getParent());
    EXPECT_GT(all[0]->getChildrenCount(), 20u);
    pass(1);
    for (auto& node : all) EXPECT_FALSE(node->getParent());
}

TEST_F(Animations, RewardsRainDownInAPyramid) {
    auto points = DropRdCCB::getDropPoints();
    // Seven rows of 1 to 7 points: 1 + 2 + ... + 7 = 28.
    ASSERT_EQ(points.size(), 28u);
    size_t next = 0;
    for (int row = 1; row <= 7; ++row) {
        for (int i = 0; i < row; ++i, ++next) {
            // Points come row by row, from left to right, each within 20 of its place. Row 3 lies
            // at height 110 - 30 = 80, starting at 320 - 80 = 240 and going on to 320 and 400.
            EXPECT_NEAR(points[next].y, 110 - 10 * row, 20);
            EXPECT_NEAR(points[next].x, 320 - 40 * (row - 1) + 80 * i, 20);
        }
    }
}

TEST_F(Animations, TheBannerShowsWhatABuildingHasBrought) {
    auto* banner = shown(FlyCBuildView::create());
    ASSERT_TRUE(banner);
    EXPECT_FALSE(banner->isVisible());
    struct Case {
        int exp, power;
        const char *expText, *powerText;  // null for hidden
        float expX, powerX;
    };
    auto* root = banner->getChildren().front().get();
    // Rows are told from the root's other children by isCascading(). The at() makes a missing row
    // fail with an exception instead of reading past the end.
    auto rowOf = [&](size_t index) {
        std::vector<Node*> rows;
        for (auto& child : root->getChildren())
            if (child->isCascading()) rows.push_back(child);
        return rows.at(index);
    };
    // A row alone stands at 0, and two together move 30 to either side. With nothing to tell, both
    // rows are hidden but the banner still shows. One banner serves all cases, so it must also be
    // able to appear again after fading.
    for (auto& [exp, power, expText, powerText, expX, powerX] :
         {Case{0, 0, nullptr, nullptr, 0, 0}, {500, 0, "+500", nullptr, 0, 0}, {1500, 20, "+1,500", "+20", 30, -30}}) {
        banner->onShowInfo(exp, power);
        EXPECT_TRUE(banner->isVisible());
        for (auto [row, text, x] : {std::tuple{rowOf(0), expText, expX}, {rowOf(1), powerText, powerX}}) {
            EXPECT_EQ(row->isVisible(), text != nullptr);
            if (!text) continue;
            EXPECT_EQ(dynamic_cast<Label&>(*row->getChildren().back()).getString(), text);
            EXPECT_EQ(row->getPositionX(), x);
        }
        pass(1);
        EXPECT_TRUE(root->isVisible());
        pass(2);
        EXPECT_FALSE(root->isVisible()) << "its glow never fades by itself";
    }
}

TEST_F(Animations, LightSweepsOverButtons) {
    auto* waiting = shown(ButtonLightEffect::create({220, 60}, white, false, 0, 0));
    auto* sweeping = shown(ButtonLightEffect::create({220, 60}, white, true, 1, 0));
    EXPECT_EQ(waiting->getEffBound(), (Size{200, 60}));
    // The moving light is the first child of the effect's first child; it travels from -200 to
    // 200.
    auto place = [](Node* effect) { return effect->getChildren().front()->getChildren().front()->getPositionX(); };
    pass(0.25f);
    EXPECT_EQ(place(waiting), -200);
    // A quarter of a second in, the light is about halfway. The wide margin allows for the size of
    // the time steps.
    EXPECT_NEAR(place(sweeping), 0, 45);
    pass(0.3f);
    EXPECT_EQ(place(sweeping), 200);
    pass(1.2f);
    // At 1.75 seconds in all, it has left the far end and is under way again.
    EXPECT_LT(place(sweeping), 200) << "and again";
    sweeping->stopEffect();
    // This one was created without starting, so it stayed at -200 until now.
    waiting->playEffect();
    pass(0.25f);
    EXPECT_GT(place(waiting), -200);
}

}  // namespace
