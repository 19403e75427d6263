#include "game/ui/pictures/Sprites.h"
#include "game/unopened/ui/effects/CCGraySprite.h"
#include "game/unopened/ui/effects/CCSpriteWithHue.h"
#include "game/unopened/ui/effects/ClippingNodeExt.h"
#include "tests/game/ui/Effects.h"

#include <numbers>

using namespace engine;

namespace {

class UnopenedEffects : public Effects {
protected:
    static SpriteFrame* green() { return picture(40, {100, 210, 0}); }
    static void expectShown(Sprite* sprite, Color3 color) {
        sprite->setPosition(100, 100);
        auto seen = colorAt(shown(sprite), 100, 100);
        EXPECT_NEAR(seen.r, color.r, 1);
        EXPECT_NEAR(seen.g, color.g, 1);
        EXPECT_NEAR(seen.b, color.b, 1);
    }
};

TEST_F(UnopenedEffects, ClipToARectangleOrACircle) {
    auto *rectangle = ClippingNodeExt::createRect({100, 50}, {250, 225}),
         *circle = ClippingNodeExt::createCircle({100, 100}, {250, 250});
    struct Case {
        Node* node;
        int insideX, insideY, outsideX, outsideY;
    };
    for (auto& [node, insideX, insideY, outsideX, outsideY] :
         {Case{rectangle, 299, 249, 299, 252}, {circle, 200, 155, 240, 240}}) {
        node->addChild(Sprite::create(picture(400)));
        auto image = shown(node);
        EXPECT_EQ(redAt(image, insideX, insideY), 200);
        EXPECT_EQ(redAt(image, outsideX, outsideY), 0);
    }
}

TEST_F(UnopenedEffects, GreyPictures) {
    expectShown(CCGraySprite::createWithSpriteFrame(green()), {153, 153, 153});
    EXPECT_FALSE(CCGraySprite::createWithSpriteFrame(nullptr));
}

TEST_F(UnopenedEffects, CopiesInOtherColours) {
    expectShown(CCCommonUtils::graylightWithCCSprite(Sprite::create(green()), true), {150, 255, 50});
    expectShown(CCCommonUtils::graylightWithCCSprite(Sprite::create(green()), false), {104, 104, 104});
}

TEST(UnopenedEffects, TurnsTheHue) {
    struct Case {
        float turns;
        int opacity;
        Color3 shown;
    };
    for (auto& [turns, opacity, shown] : {Case{0, 255, {100, 210, 0}}, {1 / 3.f, 255, {0, 100, 210}}, {1, 128, {50, 105, 0}}}) {
        auto* sprite = CCSpriteWithHue::create(green()->getTexture());
        sprite->setHue(turns * 2 * std::numbers::pi_v<float>);
        sprite->setOpacity(opacity);
        expectShown(sprite, shown);
    }
}

}  // namespace
