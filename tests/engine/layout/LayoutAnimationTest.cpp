/*
 * Plays layout animations step by step and checks the properties of nodes at chosen frames. The
 * fixture writes a layout into a temporary folder, loads it and adds its root to the running
 * scene, where one step of the director moves an animation on by one frame at normal speed. The
 * tests play frames or named timelines forwards, backwards, in rounds and off the scene. The
 * second fixture binds a handler and counts the calls that a layout asks for at certain frames.
 */
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

class LayoutAnimationTest : public testing::Test, protected LayoutOwner {
protected:
    void SetUp() override {
        // In front, so that "moving.csb" is found in this folder first. TearDown takes the first
        // path away again, so a test must not leave another one before it.
        Files::shared().addSearchPathInFront(folder + "/");
        Director::shared().runScene(Scene::create());
    }
    void TearDown() override {
        Director::shared().runScene(nullptr);
        std::filesystem::remove_all(folder);
        // Parsed layouts are kept by name, and the tests write different contents under the same
        // "moving.csb"; without this the next test would get the old one.
        forgetLayouts();
        auto paths = Files::shared().getSearchPaths();
        Files::shared().setSearchPaths({paths.begin() + 1, paths.end()});
    }

    /// Loads a layout with one moving node and shows it.
    LayoutAnimation* load(std::string_view content) {
        writeFile(folder + "/moving.csb", content);
        auto layout = loadLayout("moving.csb", this, {200, 100});
        root = layout.root;
        node = root->findNode("moving");
        // Off the running scene the animation would not move on.
        Director::shared().getRunningScene()->addChild(root);
        return layout.animation;
    }
    void pass(int frames) {
        for (int i = 0; i < frames; ++i) Director::shared().step();
    }

    const std::string folder = testing::TempDir() + "layout_animation";
    Ref<Node> root;
    // Points into the tree below root, which owns it.
    Node* node = nullptr;
};

TEST_F(LayoutAnimationTest, MovesBetweenKeysForwardsAndBackwards) {
    auto* animation = load(R"(
        <node size="200,100">
          <node name="moving">
            <keys at="0:0,0 10:100%,50 20:0,0" scale="0:1 10:2,3:in2" rotation="0:0 20:90" skew="0:0,0 20:10,20"
                  opacity="10:0 20:200" color="0:#000000 10:#ff6400" visible="0:true 5:false"/>
          </node>
        </node>)");
    struct Case {
        int frame;
        Vec2 position, scale;
        float rotation, skewX;
        int opacity;
        Color3 color;
        bool visible;
    };
    // At frame 5 the position is halfway to 100 % of the width 200 and to 50. The key's in2
    // squares that half, so the scale has gone a quarter of the way: 1.25 and 1.5. Before its
    // first key and after its last a property holds that key's value, as the opacity does at 5 and
    // at 30.
    for (auto& expected : {
             Case{0, {0, 0}, {1, 1}, 0, 0, 0, {0, 0, 0}, true},
             Case{5, {100, 25}, {1.25f, 1.5f}, 22.5f, 2.5f, 0, {128, 50, 0}, false},
             Case{15, {100, 25}, {2, 3}, 67.5f, 7.5f, 100, {255, 100, 0}, false},
             Case{30, {0, 0}, {2, 3}, 90, 10, 200, {255, 100, 0}, false},
         }) {
        animation->showFrame(expected.frame);
        SCOPED_TRACE(expected.frame);
        EXPECT_EQ(node->getPosition(), expected.position);
        EXPECT_EQ(Vec2(node->getScaleX(), node->getScaleY()), expected.scale);
        EXPECT_EQ(node->getRotation(), expected.rotation);
        EXPECT_EQ(node->getSkewX(), expected.skewX);
        EXPECT_EQ(node->getOpacity(), expected.opacity);
        EXPECT_EQ(node->getColor(), expected.color);
        EXPECT_EQ(node->isVisible(), expected.visible);
    }

    // From 20 down to 10: five steps lead to frame 15, where the rotation is 90 * 15 / 20 = 67.5,
    // and ten to the end at 45.
    animation->playFrames(20, 10);
    EXPECT_EQ(node->getRotation(), 90);
    pass(5);
    EXPECT_NEAR(node->getRotation(), 67.5f, 1e-3f);
    pass(5);
    EXPECT_EQ(node->getRotation(), 45);
    EXPECT_FALSE(animation->isPlaying());

    animation->setSpeed(2);
    animation->playFrames(0, 20, true);
    // 15 steps at double speed are 30 frames: one round of 20 and 10 more.
    pass(15);  // half of the second round
    EXPECT_NEAR(node->getRotation(), 45, 1e-3f);
}

TEST_F(LayoutAnimationTest, CompletionMayStartTheNextTimeline) {
    auto* animation = load(R"(
        <node>
          <node name="moving"><keys opacity="0:0 10:255 20:255 30:0" rotation="20:0 30:30"/></node>
          <timeline name="FadeIn" frames="0-10" auto="true"/>
          <timeline name="FadeOut" frames="20-30"/>
        </node>)");
    // The rotation has keys from frame 20 on, outside FadeIn, so this value must outlast that
    // timeline.
    node->setRotation(77);
    std::vector<std::string> ended;
    animation->setCompletion([&] {
        ended.push_back(animation->current());
        // The condition keeps the end of FadeOut from starting it once more.
        if (ended.size() == 1) animation->play("FadeOut");
    });
    // The auto timeline has started on loading, and its first frame is shown before any step.
    EXPECT_TRUE(animation->isPlaying());
    EXPECT_EQ(node->getOpacity(), 0);
    pass(9);
    EXPECT_EQ(node->getRotation(), 77) << "a timeline must not touch what only others have keys for";
    // The tenth step reaches the end and calls the completion, so FadeOut is the current timeline
    // right afterwards.
    pass(1);
    EXPECT_EQ(node->getOpacity(), 255);
    EXPECT_EQ(animation->current(), "FadeOut");
    pass(10);
    EXPECT_EQ(node->getOpacity(), 0);
    EXPECT_EQ(node->getRotation(), 30);
    EXPECT_EQ(ended, (std::vector<std::string>{"FadeIn", "FadeOut"}));

    EXPECT_FALSE(animation->play("Missing"));
    EXPECT_FALSE(animation->has("Missing"));
    EXPECT_FALSE(animation->isPlaying());
}

TEST_F(LayoutAnimationTest, SleepsOffTheSceneAndLivesAsLongAsTheRoot) {
    auto* animation = load(R"(<node><keys rotation="0:0 10:10"/><timeline name="Turn" frames="0-10"/></node>)");
    // From here on the plain pointer is good only as long as the root keeps the animation alive.
    releaseFrameObjects();
    animation->play("Turn");
    pass(5);
    root->detachFromParent();
    // These steps pass without the root in the scene: the rotation stays near 5, and the animation
    // goes on from there once the root is back.
    pass(5);
    EXPECT_NEAR(root->getRotation(), 5, 1e-3f);
    Director::shared().getRunningScene()->addChild(root);
    pass(5);
    EXPECT_EQ(root->getRotation(), 10);

    // The completion lets go of the root, and with it the animation, in the middle of that
    // animation's own call. The steps left after the end must then find nothing to run.
    animation->setCompletion([&] {
        root->removeFromParent();
        root = nullptr;
    });
    animation->play("Turn");
    pass(20);
    EXPECT_EQ(root, nullptr);
    EXPECT_EQ(Director::shared().getRunningScene()->getChildrenCount(), 0u);
}

class CallsAtKeys : public LayoutAnimationTest {
protected:
    struct Listener : Node {
        void flash() { ++flashes; }
        int flashes = 0;
    };
    // Called while the layout is loaded; it ties the handler's name in the file to the listener's
    // method.
    void bindLayout(LayoutBinder& layout) override { layout.handler("flash", listener.get(), &Listener::flash); }

    Ref<Listener> listener = make<Listener>();
};

TEST_F(CallsAtKeys, AreMadeOnceInEachRun) {
    auto* animation = load(R"(
        <node>
          <call frame="0" handler="flash"/>
          <call frame="5" handler="flash"/>
          <call frame="10" handler="flash"/>
        </node>)");
    // The call at frame 0 waits for the first step. By frame 10 three calls have been made, and
    // the way back from 10 to 2 adds those at 10 and 5.
    animation->playFrames(0, 10);
    EXPECT_EQ(listener->flashes, 0);
    pass(1);
    EXPECT_EQ(listener->flashes, 1);
    pass(9);
    EXPECT_EQ(listener->flashes, 3);
    animation->playFrames(10, 2);
    pass(10);
    EXPECT_EQ(listener->flashes, 5);
    // A round from 6 to 10 takes 4 steps, so 8 steps reach frame 10 twice, while 0 and 5 lie
    // outside: 5 + 2 = 7.
    animation->playFrames(6, 10, true);
    pass(8);
    EXPECT_EQ(listener->flashes, 7);

    // The layout must not keep the listener alive. The rounds go on and still reach the frame of a
    // call.
    listener = nullptr;
    releaseFrameObjects();
    pass(8);  // nobody is there to be called
}

}  // namespace
