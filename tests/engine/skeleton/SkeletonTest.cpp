/*
 * Builds a figure of two bones from JSON in memory and checks its poses, its listeners and what it
 * draws. The hand hangs on the arm, so the hand's place shows the sum of setup pose, tracks and
 * mixing. play puts the first pose in place at once, while update moves time on, crosses into
 * queued animations and calls the listeners. The last test reads figures from files through the
 * shared search paths.
 */
#include "engine/base/Values.h"
#include "engine/draw/Canvas.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/system/Files.h"
#include "engine/system/Json.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

// Turns are clockwise degrees added to the setup pose: lift brings the arm from 90 to 180. reach
// lasts 2 seconds though its last key is at 1, and it shows no picture before that key.
constexpr const char* armJson = R"({
    "prefix": "arm_test_",
    "bones": [{"name": "arm", "x": 10, "turn": 90}, {"name": "hand", "on": "arm", "y": 20}],
    "slots": [{"name": "hand", "picture": "fist"}],
    "animations": {
        "lift": {"bones": {"arm": {"turn": [[0, 0, "steady"], [1, 90]]}}, "events": [[0, "start"], [0.5, "half"]]},
        "reach": {"seconds": 2, "bones": {"hand": {"move": [[0, 0, 10]]}},
                  "slots": {"hand": {"picture": [[0, ""], [1, "palm"]], "color": [[0, "ff000080"]]}}}
    }
})";

class Skeleton : public testing::Test {
protected:
    Skeleton() {
        Image image{16, 16, std::vector<uint8_t>(16 * 16 * 4, 255)};
        auto* texture = Texture::create(image);
        FrameCache::shared().addFrame("arm_test_fist.png", SpriteFrame::create(texture, Rect(0, 0, 8, 8)));
        FrameCache::shared().addFrame("arm_test_palm.png", SpriteFrame::create(texture, Rect(8, 0, 8, 16)));
        figure = SkeletonAnimation::create(
            SkeletonData::create(*parseJsonDictionary(armJson), make<SkeletonAtlas>(std::vector<std::string>())));
    }

    Vec2 hand() const {
        auto* bone = figure->findBone("hand");
        return {bone->tx, bone->ty};
    }
    void expectHand(float x, float y) const {
        EXPECT_NEAR(hand().x, x, 0.01);
        EXPECT_NEAR(hand().y, y, 0.01);
    }

    Ref<SkeletonAnimation> figure;
};

TEST_F(Skeleton, BonesFollowTheirParents) {
    expectHand(30, 0);  // up, turned clockwise
    figure->play("lift", Plays::Once);
    figure->update(0.5f);
    // Half of lift adds 45 to the 90 of the setup, so the hand, 20 away from the arm, points 45
    // degrees below the horizontal.
    expectHand(10 + 20 * std::sqrt(0.5f), -20 * std::sqrt(0.5f));
    figure->update(9);
    expectHand(10, -20);
    figure->setMirrored(true);
    expectHand(-10, -20);
    figure->setToSetupPose();
    figure->setMirrored(false);
    figure->stop();
    expectHand(30, 0);
    EXPECT_EQ(figure->findBone("foot"), nullptr);
}

TEST_F(Skeleton, TracksAddUp) {
    figure->play("lift", Plays::Once);
    figure->play("reach", Plays::Forever, 1);
    figure->update(1);
    expectHand(10, -30);
}

TEST_F(Skeleton, TellsEveryCompletedPlayAndEvent) {
    std::vector<std::string> told;
    figure->setCompleteListener(
        [&](SkeletonPlay* play) { told.push_back(play->getName() + std::to_string(play->countCompleted())); });
    figure->setEventListener([&](SkeletonPlay*, const std::string& event) { told.push_back(event); });
    figure->setTimeScale(2);
    figure->play("lift", Plays::Forever);
    figure->update(0.25f);
    // At double speed the first update ends at 0.5 and the second at 2. The event half is told
    // once though it lies on the border, and the start of a third round isn't told yet.
    figure->update(0.75f);  // two seconds of the animation, in all
    EXPECT_EQ(told, (std::vector<std::string>{"start", "half", "lift1", "start", "half", "lift2"}));
}

TEST_F(Skeleton, QueuedAnimationsFollowWithoutLosingTime) {
    figure->play("lift", Plays::Once);
    auto* next = figure->queue("reach", Plays::Forever);
    ASSERT_NE(next, nullptr);
    figure->update(1.25f);
    EXPECT_EQ(figure->getCurrent(), next);
    EXPECT_NEAR(next->getTime(), 0.25, 1e-5);
    EXPECT_EQ(figure->queue("dance", Plays::Forever), nullptr);
    EXPECT_FALSE(figure->hasAnimation("dance"));
    EXPECT_EQ(figure->play("dance", Plays::Forever), nullptr);
    EXPECT_EQ(figure->getCurrent(), next);
}

TEST_F(Skeleton, AListenerMayStartAnotherAnimationOrDropTheFigure) {
    auto* parent = Node::create();
    parent->addChild(figure);
    auto* raw = figure.get();
    // The listener drops both the parent's and the test's reference inside update, so update has
    // to cope with losing its last owner from outside; raw serves to call the figure and isn't
    // used afterwards.
    figure->setCompleteListener([&](SkeletonPlay* play) {
        if (play->getName() == "lift") {
            raw->play("reach", Plays::Once);
        } else {
            raw->removeFromParent();
            figure = nullptr;
        }
    });
    figure->play("lift", Plays::Forever);
    figure->update(1.5f);
    EXPECT_EQ(figure->getCurrent()->getName(), "reach");
    raw->update(5);
    EXPECT_EQ(parent->getChildrenCount(), 0u);
}

TEST_F(Skeleton, MixesOnlyThePairsThatAskForIt) {
    figure->setMix("lift", "reach", 0.5f);
    figure->play("lift", Plays::Once);
    figure->update(1);
    figure->play("reach", Plays::Forever);
    expectHand(10, -20);
    figure->update(0.25f);
    // 0.25 of the 0.5 seconds of mixing are done: the turn is 135, between 180 and 90, and the
    // length 25, between 20 and 30.
    expectHand(10 + 25 * std::sqrt(0.5f), -25 * std::sqrt(0.5f));  // half of the turn, half of the reach
    figure->update(0.25f);
    expectHand(40, 0);
    // The mix is set for lift to reach alone; the way back jumps to the first pose at once.
    figure->play("lift", Plays::Once);
    expectHand(30, 0);
}

TEST_F(Skeleton, DrawsThePictureOfTheMoment) {
    auto draw = [&] {
        Canvas canvas;
        canvas.begin({640, 960});
        figure->visit(canvas, {});
        return std::vector<Vertex>(canvas.vertices().begin(), canvas.vertices().end());
    };
    EXPECT_EQ(draw().size(), 4u);
    figure->play("reach", Plays::Once);
    EXPECT_TRUE(draw().empty());
    figure->update(1.5f);
    auto corners = draw();
    ASSERT_EQ(corners.size(), 4u);
    // palm begins at 8 of the 16 pixels, so u is 0.5. The colour ff000080 comes out multiplied by
    // its alpha of 128, which turns red 255 into 128.
    EXPECT_FLOAT_EQ(corners[0].u, 0.5f);
    EXPECT_NEAR(std::fabs(corners[0].x - corners[3].x), 16, 0.01);  // the higher picture, lying on its side
    EXPECT_EQ(corners[0].color, Color4(128, 0, 0, 128));
}

TEST(SkeletonFiles, AreNotNeededForAnEmptyFigure) {
    auto* figure = SkeletonAnimation::create(nullptr);
    EXPECT_EQ(figure->play("idle", Plays::Forever), nullptr);
    Canvas canvas;
    canvas.begin({640, 960});
    figure->visit(canvas, {});
    EXPECT_TRUE(canvas.vertices().empty());
}

TEST(SkeletonFiles, AreSharedAndMayBuildOnEachOther) {
    auto folder = std::filesystem::temp_directory_path() / "figures";
    auto write = [&](const char* name, std::string_view text) { ASSERT_TRUE(writeFile(folder / name, text)); };
    write("arm.json", armJson);
    write("arm.atlas", "# none\n");
    write("long.json", R"({"like": "arm.json", "bones": [{"name": "arm"}, {"name": "hand", "on": "arm", "y": 50}],
                           "animations": {"wave": {"bones": {"arm": {"turn": [[0, 180]]}}}}})");
    write("loop.json", R"({"like": "loop.json"})");
    auto paths = Files::shared().getSearchPaths();
    Files::shared().addSearchPathInFront(folder.string());

    auto* figure = SkeletonAnimation::create("long.json", "arm.atlas");
    ASSERT_NE(figure, nullptr);
    EXPECT_TRUE(figure->hasAnimation("lift"));
    figure->play("wave", Plays::Forever);
    // -50 needs a total turn of 180, so the arm given here replaces the one of arm.json with its
    // turn of 90, while animations like lift are taken over.
    EXPECT_NEAR(figure->findBone("hand")->ty, -50, 0.01);
    EXPECT_EQ(SkeletonData::load("arm.json", "arm.atlas"), SkeletonData::load("arm.json", "arm.atlas"));

    // A missing file, one that names itself as its base, and one that isn't JSON have to give
    // null.
    for (auto [json, atlas] : {std::pair{"none.json", "arm.atlas"},
                               {"arm.json", "none.atlas"},
                               {"loop.json", "arm.atlas"},
                               {"arm.atlas", "arm.atlas"}})
        EXPECT_EQ(SkeletonAnimation::create(json, atlas), nullptr) << json;

    Files::shared().setSearchPaths(paths);
    std::filesystem::remove_all(folder);
    // The figures made here are held by no Ref; they have to go first, or their data would still
    // be in use.
    releaseFrameObjects();
    SkeletonData::removeUnused();
}

}  // namespace
