/*
 * Draws pictures through three effects and checks colours in the rendered image.
 */
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/effects/CCFlagWaveSprite.h"
#include "game/ui/pictures/FilterSprite.h"
#include "tests/game/ui/Effects.h"

using namespace engine;

namespace {

TEST_F(Effects, ClipToARectangle) {
    auto* clip = CCClipNode::create(100, 50);
    clip->setPosition(200, 200);
    clip->addChild(Sprite::create(picture(400)));
    auto image = shown(clip);
    // The clip covers 100 by 50 from its position, so it ends at x 200 + 100 = 300: 299 still
    // shows the picture and 301 does not.
    EXPECT_EQ(redAt(image, 299, 249), 200);
    EXPECT_EQ(redAt(image, 301, 249), 0);
}

TEST_F(Effects, FlagsWaveOnTheirPole) {
    auto* flag = CCFlagWaveSprite::create(picture(200));
    flag->setPosition(200, 200);
    auto first = shown(flag);
    Director::shared().step(0.2f);
    auto second = screenshot();
    // Goes down a column from y 400 to the first pixel with some red; an empty column gives 0.
    auto heightAt = [](const Image& image, int x) {
        int top = 400;
        while (top > 0 && redAt(image, x, top) == 0) --top;
        return top;
    };
    EXPECT_NEAR(heightAt(first, 101), 300, 1);
    EXPECT_NEAR(heightAt(second, 101), 300, 1) << "it hangs on its pole";
    EXPECT_NE(heightAt(first, 295), heightAt(second, 295));
}

TEST_F(Effects, FilteredColours) {
    auto* filtered = FilterSprite::create();
    filtered->setTexture(green());
    filtered->setParam(white, 0, 1, 0);
    expectShown(filtered, {159, 159, 159});
}

}  // namespace
