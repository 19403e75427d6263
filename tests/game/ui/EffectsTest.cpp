#include "engine/scene/Director.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/effects/CCFlagWaveSprite.h"
#include "game/unopened/ui/effects/CCGraySprite.h"
#include "game/unopened/ui/effects/ClippingNodeExt.h"
#include "tests/game/screens/Screenshot.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// What a player sees of nodes on black, a pixel for each unit.
class Effects : public testing::Test {
protected:
    ~Effects() override {
        Director::shared().runScene(Scene::create());
        Director::shared().step();
    }
    Image shown(Node* node) {
        auto* scene = Scene::create();
        scene->addChild(node);
        Director::shared().runScene(scene);
        return screenshot();
    }
    static int redAt(const Image& image, int x, int y) {
        return image.pixels[(size_t(image.height - 1 - y) * size_t(image.width) + size_t(x)) * 4];
    }
    static SpriteFrame* picture(int size) {
        std::vector<uint8_t> pixels;
        for (int i = 0; i < size * size; ++i) pixels.insert(pixels.end(), {200, 100, 0, 255});
        return SpriteFrame::create(Texture::create(Image{size, size, pixels}), Rect(0, 0, float(size), float(size)));
    }
};

TEST_F(Effects, ClipToARectangleOrACircle) {
    auto* plain = CCClipNode::create(100, 50);
    plain->setPosition(200, 200);
    auto *rectangle = ClippingNodeExt::createRect({100, 50}, {250, 225}),
         *circle = ClippingNodeExt::createCircle({100, 100}, {250, 250});
    struct Case {
        Node* node;
        int insideX, insideY, outsideX, outsideY;
    };
    for (auto& [node, insideX, insideY, outsideX, outsideY] :
         {Case{plain, 299, 249, 301, 249}, {rectangle, 299, 249, 299, 252}, {circle, 200, 155, 240, 240}}) {
        auto* sprite = Sprite::create(picture(400));
        node->addChild(sprite);
        auto image = shown(node);
        EXPECT_EQ(redAt(image, insideX, insideY), 200);
        EXPECT_EQ(redAt(image, outsideX, outsideY), 0);
    }
}

TEST_F(Effects, GreyAndWavingPictures) {
    auto* grey = CCGraySprite::createWithSpriteFrame(picture(40));
    grey->setPosition(100, 100);
    EXPECT_NEAR(redAt(shown(grey), 100, 100), 0.299 * 200 + 0.587 * 100, 1);
    EXPECT_FALSE(CCGraySprite::createWithSpriteFrame(nullptr));

    auto* flag = CCFlagWaveSprite::create(picture(200));
    flag->setPosition(200, 200);
    auto first = shown(flag);
    Director::shared().step(0.2f);
    auto second = screenshot();
    auto heightAt = [](const Image& image, int x) {
        int top = 400;
        while (top > 0 && redAt(image, x, top) == 0) --top;
        return top;
    };
    EXPECT_NEAR(heightAt(first, 101), 300, 1);
    EXPECT_NEAR(heightAt(second, 101), 300, 1) << "it hangs on its pole";
    EXPECT_NE(heightAt(first, 295), heightAt(second, 295));
}

}  // namespace
