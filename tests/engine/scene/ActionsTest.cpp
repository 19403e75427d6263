/*
 * Drives actions by hand through the shared ActionManager and checks what they leave in the node.
 * The fixture holds one node; run starts an action on it and wakes it, pass moves time on by a
 * single step of any length, and passFrames splits time into sixtieths of a second. Starting an
 * action changes nothing yet; its effects appear with the next step.
 */
#include "engine/draw/FrameAnimation.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Node.h"

#include <cmath>
#include <gtest/gtest.h>
#include <map>

using namespace engine;
using namespace engine::actions;

namespace {

class ActionsTest : public testing::Test {
protected:
    // The manager lives on after a test, and a leftover action could call lambdas that refer to
    // locals long gone.
    void TearDown() override { node->stopAllActions(); }

    /// Runs an action although the node is in no scene.
    void run(Action* action) {
        node->runAction(action);
        // A node outside a scene has its actions paused, so it is woken by hand once the action is
        // added.
        ActionManager::shared().resumeTarget(node);
    }
    void pass(float seconds) { ActionManager::shared().step(seconds); }
    void passFrames(int count) {
        for (int i = 0; i < count; ++i) pass(1.f / 60);
    }

    Ref<Node> node = Node::create();
};

TEST_F(ActionsTest, ChangesReachTheirValueWhateverTheFrames) {
    struct Case {
        const char* name;
        TimedAction* action;
        std::function<bool()> reached;
    };
    auto at = [&](float x, float y) { return [=, this] { return node->getPosition().distance({x, y}) < 1e-3f; }; };
    std::vector<Case> cases{
        {"moveTo", moveTo(0.5f, {100, 50}), at(100, 50)},
        {"moveBy", moveBy(0.5f, {10, -20}), at(17, -12)},
        {"jumpTo", jumpTo(0.5f, {100, 50}, 30, 2), at(100, 50)},
        {"jumpBy", jumpBy(0.5f, {10, -20}, 30, 2), at(17, -12)},
        {"bezierTo", bezierTo(0.5f, {0, 90}, {90, 90}, {100, 50}), at(100, 50)},
        {"bezierBy", bezierBy(0.5f, {0, 90}, {90, 90}, {10, -20}), at(17, -12)},
        {"curveTo", curveTo(0.5f, {{30, 30}, {60, 0}, {100, 50}}, 0), at(100, 50)},
        {"curveBy", curveBy(0.5f, {{30, 30}, {60, 0}, {10, -20}}, 0.5f), at(17, -12)},
        {"scaleTo", scaleTo(0.5f, 3, 0.5f), [&] { return node->getScaleX() == 3 && node->getScaleY() == 0.5f; }},
        {"scaleBy", scaleBy(0.5f, 3, 0.5f), [&] { return node->getScaleX() == 6 && node->getScaleY() == 1; }},
        {"rotateBy", rotateBy(0.5f, 400), [&] { return node->getRotation() == 410; }},
        {"skewTo", skewTo(0.5f, 5, 6), [&] { return node->getSkewX() == 5 && node->getSkewY() == 6; }},
        {"fadeTo", fadeOut(0.5f), [&] { return node->getOpacity() == 0; }},
        {"tintTo", tintTo(0.5f, {1, 2, 3}),
         [&] {
             return node->getColor() == Color3{1, 2, 3};
         }},
        {"tintBy", tintBy(0.5f, -10, 100, 0),
         [&] {
             return node->getColor() == Color3{90, 200, 100};
         }},
        {"blink", blink(0.5f, 3), [&] { return node->isVisible(); }},
    };
    // The actions were made before the node gets these values, so a relative one must read its
    // start when it begins to run: moveBy (10, -20) from (7, 8) ends at (17, -12), and scaleBy 3
    // from 2 ends at 6.
    for (auto& [name, action, reached] : cases) {
        node->setPosition(7, 8);
        node->setScale(2);
        node->setRotation(10);
        node->setOpacity(200);
        node->setColor({100, 100, 100});
        run(action);
        // Half a second is 30 frames: the action must still run after 29 and be done at the 30th,
        // whatever rounding the summed frame times bring.
        passFrames(29);
        EXPECT_TRUE(node->hasRunningActions()) << name;
        passFrames(1);
        EXPECT_FALSE(node->hasRunningActions()) << name;
        EXPECT_TRUE(reached()) << name;
    }
}

TEST_F(ActionsTest, RelativeMovesAddUpWithOtherMovers) {
    run(moveBy(1, {100, 0}));
    run(jumpBy(1, {0, 50}, 20, 1));
    pass(0.5f);
    // Halfway the move gives x = 50, and the jump gives 25 of its rise plus the full height of 20.
    EXPECT_EQ(node->getPosition(), Vec2(50, 45));
    // A shift from outside must survive: 50 + 7 + 50 = 107. This needs both actions to add their
    // change to the present position instead of setting a place of their own.
    node->setPositionX(node->getPositionX() + 7);
    pass(0.5f);
    EXPECT_EQ(node->getPosition(), Vec2(107, 50));
}

TEST_F(ActionsTest, TurnsTheShortWayButNeverGivesUpMoreThanOneTurn) {
    struct Case {
        float from, to, halfway, end;
    };
    // 350 to 10 is a turn of +20, so it ends at 370 and not at 10. 730 is first brought down to 10
    // and then goes on to 20.
    for (auto [from, to, halfway, end] :
         {Case{0, 90, 45, 90}, {350, 10, 360, 370}, {10, 350, 0, -10}, {730, 20, 15, 20}, {-90, 180, -135, -180}}) {
        node->setRotation(from);
        run(rotateTo(1, to));
        pass(0.5f);
        EXPECT_FLOAT_EQ(node->getRotation(), halfway) << from << " to " << to;
        pass(0.5f);
        EXPECT_FLOAT_EQ(node->getRotation(), end) << from << " to " << to;
    }

    node->setRotation(0);
    // 0 to 720 is cut to one full turn, not to none, so the middle of a round stands at 180.
    run(repeatForever(rotateTo(0.5f, 720)));
    for (int round = 0; round < 20; ++round) {
        pass(0.25f);
        EXPECT_NEAR(std::fmod(node->getRotation(), 360.f), 180, 0.1f);
        pass(0.25f);
        EXPECT_NEAR(std::remainder(node->getRotation(), 360.f), 0, 0.1f);
    }
}

TEST_F(ActionsTest, EasingsBeginAndEndInPlaceAndAreAlwaysNumbers) {
    std::map<std::string, std::function<TimedAction*(TimedAction*)>> easings{
        {"sineIn", sineIn},
        {"sineOut", sineOut},
        {"sineInOut", sineInOut},
        {"exponentialIn", exponentialIn},
        {"exponentialOut", exponentialOut},
        {"exponentialInOut", exponentialInOut},
        {"bounceOut", bounceOut},
        {"backIn", backIn},
        {"backOut", backOut},
        {"backInOut", backInOut},
    };
    for (float rate : {0.f, 0.2f, 1.f, 2.5f}) {
        auto name = std::to_string(rate);
        easings["easeIn " + name] = [=](auto* action) { return easeIn(action, rate); };
        easings["easeOut " + name] = [=](auto* action) { return easeOut(action, rate); };
        easings["easeInOut " + name] = [=](auto* action) { return easeInOut(action, rate); };
        easings["elasticIn " + name] = [=](auto* action) { return elasticIn(action, rate); };
        easings["elasticOut " + name] = [=](auto* action) { return elasticOut(action, rate); };
        easings["elasticInOut " + name] = [=](auto* action) { return elasticInOut(action, rate); };
    }
    // Each of the 34 easings wraps each of them, which makes 1156 pairs. An outer backIn hands the
    // inner one a negative progress, -0.064 at a quarter, and a fractional power of that would not
    // be a number.
    for (auto& [name, ease] : easings) {
        for (auto& [outerName, outer] : easings) {
            node->setPosition(0, 0);
            run(outer(ease(moveTo(1, {1000, 0}))));
            for (int i = 0; i < 20; ++i) {
                pass(0.05f);
                ASSERT_TRUE(std::isfinite(node->getPositionX())) << name << " in " << outerName;
            }
            ASSERT_EQ(node->getPositionX(), 1000) << name << " in " << outerName;
        }
    }

    struct Case {
        const char* name;
        TimedAction* action;
        float quarter, half;
    };
    // Progress at a quarter: in 2 gives 0.25 squared = 0.0625, out 2 its root 0.5, in out 2 half
    // of 0.5 squared = 0.125. Back in first goes the wrong way, hence the values below 0.
    for (auto [name, action, quarter, half] : {
             Case{"in 2", easeIn(moveTo(1, {1000, 0}), 2), 62.5f, 250},
             {"out 2", easeOut(moveTo(1, {1000, 0}), 2), 500, 707.107f},
             {"in out 2", easeInOut(moveTo(1, {1000, 0}), 2), 125, 500},
             {"sine out", sineOut(moveTo(1, {1000, 0})), 382.683f, 707.107f},
             {"sine in out", sineInOut(moveTo(1, {1000, 0})), 146.447f, 500},
             {"back in", backIn(moveTo(1, {1000, 0})), -64.137f, -87.698f},
         }) {
        node->setPosition(0, 0);
        run(action);
        pass(0.25f);
        EXPECT_NEAR(node->getPositionX(), quarter, 0.1f) << name;
        pass(0.25f);
        EXPECT_NEAR(node->getPositionX(), half, 0.1f) << name;
        node->stopAllActions();
    }
}

TEST_F(ActionsTest, StepsFollowAtOnceAndInheritTheTimeLeftOver) {
    std::string told;
    auto say = [&](char letter) { return call([&told, letter] { told += letter; }); };
    run(sequence({say('a'), say('b'), moveBy(0.1f, {10, 0}), say('c'), hide(), say('d'), moveBy(0.1f, {10, 0}), say('e')}));
    EXPECT_EQ(told, "");
    pass(0.01f);
    EXPECT_EQ(told, "ab");
    pass(0.14f);  // half of the second move is due already
    EXPECT_EQ(told, "abcd");
    EXPECT_FALSE(node->isVisible());
    EXPECT_NEAR(node->getPositionX(), 15, 1e-3f);
    pass(5);
    EXPECT_EQ(told, "abcde");
    EXPECT_NEAR(node->getPositionX(), 20, 1e-3f);
    EXPECT_FALSE(node->hasRunningActions());

    // A parallel lasts as long as its longest part, here 0.2 seconds, so it still runs at 0.15
    // when g has been told.
    run(parallel({say('f'), sequence({delay(0.1f), say('g')}), delay(0.2f)}));
    pass(0.1f);
    pass(0.05f);
    EXPECT_EQ(told, "abcdefg");
    EXPECT_TRUE(node->hasRunningActions());
}

TEST_F(ActionsTest, RepeatsAndReverses) {
    int rounds = 0;
    run(repeat(sequence({moveBy(0.1f, {10, 0}), call([&] { ++rounds; })}), 3));
    pass(0.25f);
    EXPECT_EQ(rounds, 2);
    EXPECT_NEAR(node->getPositionX(), 25, 1e-3f);
    pass(1);
    EXPECT_EQ(rounds, 3);
    EXPECT_NEAR(node->getPositionX(), 30, 1e-3f);

    run(repeatForever(call([&] { ++rounds; })));  // a round of no length: once a frame
    passFrames(5);
    EXPECT_EQ(rounds, 8);
    node->stopAllActions();

    // It takes 0.3 seconds in all, six steps of 0.05. The curve ends 0.1 before the rotation, so
    // when reversed it has to wait for 0.1 first; otherwise the way back would not meet the same
    // points.
    auto* way = sequence(
        {easeIn(moveBy(0.1f, {0, 10}), 3), parallel({rotateBy(0.2f, 90), bezierBy(0.1f, {5, 5}, {9, 0}, {20, 0})})});
    std::vector<Vec2> there{node->getPosition()};
    run(way);
    for (int i = 0; i < 6; ++i) pass(0.05f), there.push_back(node->getPosition());
    EXPECT_EQ(node->getRotation(), 90);
    run(way->reversed());
    for (int i = 5; i >= 0; --i) {
        pass(0.05f);
        EXPECT_LT(node->getPosition().distance(there[size_t(i)]), 1e-3f) << i;
    }
    EXPECT_EQ(node->getRotation(), 0);
    // moveTo names only where to go, so it can't be reversed, and one such step makes the whole
    // sequence give null.
    EXPECT_EQ(sequence({moveTo(1, {})})->reversed(), nullptr);
}

TEST_F(ActionsTest, ATargetMayRemoveItselfInItsOwnStep) {
    bool after = false;
    Ref<Node> parent = Node::create();
    auto* leaving = new Node;
    parent->addChild(leaving);
    leaving->release();  // from here on only its parent keeps it
    // removeSelf may drop the last reference to the node in the middle of the step, yet the call
    // behind it must still run.
    leaving->runAction(sequence({delay(0.1f), removeSelf(), call([&] { after = true; })}));
    leaving->runAction(repeatForever(moveBy(0.1f, {1, 0})));
    ActionManager::shared().resumeTarget(leaving);
    pass(0.1f);
    EXPECT_EQ(parent->getChildrenCount(), 0u);
    EXPECT_TRUE(after);
    pass(0.1f);
}

TEST_F(ActionsTest, ShowsFramesInTurn) {
    std::vector<Ref<SpriteFrame>> frames;
    for (int i = 0; i < 3; ++i) frames.emplace_back(SpriteFrame::create(nullptr, {0, 0, 10, 10}));
    auto* own = SpriteFrame::create(nullptr, {0, 0, 20, 20});
    for (bool restores : {false, true}) {
        Ref<Sprite> sprite = Sprite::create(own);
        // run and TearDown work on node, so the sprite takes its place there.
        node = sprite.get();
        auto* animation = FrameAnimation::create(frames, 0.1f, 2);
        animation->restoresFormerFrame = restores;
        run(animate(animation));
        for (size_t shown : {0, 1, 2, 0, 1, 2}) {
            pass(0.05f);
            EXPECT_EQ(sprite->getFrame(), frames[shown]);
            pass(0.05f);
        }
        EXPECT_EQ(sprite->getFrame(), restores ? own : frames[2].get());
        EXPECT_FALSE(sprite->hasRunningActions());
    }
}

TEST_F(ActionsTest, AreFoundAndStoppedByTag) {
    auto* move = moveBy(1, {10, 0});
    move->setTag(7);
    run(move);
    run(fadeOut(1));
    EXPECT_EQ(node->getActionByTag(7), move);
    // The move is stopped before any time has passed, so x stays 0 while the fade runs on to its
    // end.
    node->stopActionByTag(7);
    pass(1);
    EXPECT_EQ(node->getActionByTag(7), nullptr);
    EXPECT_EQ(node->getPositionX(), 0);
    EXPECT_EQ(node->getOpacity(), 0);
}

TEST_F(ActionsTest, CanBeginAnewFromWithinItself) {
    int rounds = 0;
    Ref<Action> round;
    // round is declared first and captured by reference: a copy would hold the null from before
    // the assignment. runAction is enough inside the call, since run has already woken the node.
    round = sequence({delay(0.1f), call([&] {
                          if (++rounds < 3) node->runAction(round);
                      })});
    run(round);
    for (int i = 0; i < 10; ++i) pass(0.1f);
    EXPECT_EQ(rounds, 3);
    EXPECT_FALSE(node->hasRunningActions());
}

}  // namespace
