/*
 * Checks that a strip of repeated pictures rolls left at its speed and covers the window after
 * short and long steps.
 */
#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Director.h"
#include "game/unopened/login/RollingSprite.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(RollingSpriteTest, CoversTheScreenWhereverItIs) {
    EXPECT_EQ(RollingSprite::create("no such picture.png", 10), nullptr);
    FrameCache::shared().addSheet("Common/Common_1.plist");
    auto* frame = FrameCache::shared().getFrame("btn_small_blue.png");
    ASSERT_TRUE(frame);
    float picture = frame->sourceSize.width, window = Director::shared().getWinSize().width;

    Ref<RollingSprite> rolling = RollingSprite::create("btn_small_blue.png", 30);
    ASSERT_TRUE(rolling);
    auto* strip = rolling->getChildren()[0].get();
    for (float seconds : {0.f, 0.1f, 1.f, 1000.f}) {
        float before = strip->getPositionX();
        rolling->update(seconds);
        // The strip may jump back by whole pictures, so its way is compared modulo one width. Two
        // widths are added to keep fmod's input positive: with a width of 100, going from -90 to
        // -20 gives -70 + 200 = 130, hence 30.
        float moved = std::fmod(before - strip->getPositionX() + 2 * picture, picture);
        EXPECT_NEAR(moved, std::fmod(30 * seconds, picture), 0.01f);
        EXPECT_LE(strip->getPositionX(), 0);
        EXPECT_GE(strip->getPositionX() + strip->getChildren().back()->getPositionX() + picture, window);
    }
}

}  // namespace
