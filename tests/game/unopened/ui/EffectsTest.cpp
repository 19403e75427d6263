/*
 * Draws pictures through the effects and compares the pixels that come out. Clipping is checked at
 * single points, the other effects through expectShown() with an expected colour. The expected
 * numbers follow from the colours of the source pictures, so changing those helpers changes the
 * results here too.
 */
#include "game/unopened/ui/effects/CCGraySprite.h"
#include "game/unopened/ui/effects/CCSpriteWithHue.h"
#include "game/unopened/ui/effects/ClippingNodeExt.h"
#include "game/unopened/ui/effects/SpriteEffects.h"
#include "game/unopened/ui/pictures/SpritesRecoloured.h"
#include "tests/game/ui/Effects.h"

#include <numbers>

using namespace engine;

namespace {

using UnopenedEffects = Effects;

TEST_F(UnopenedEffects, ClipToARectangleOrACircle) {
    // The second argument is the rectangle's middle: a height of 50 around 225 ends at 250, so 249
    // is inside and 252 outside.
    auto *rectangle = ClippingNodeExt::createRect({100, 50}, {250, 225}),
         *circle = ClippingNodeExt::createCircle({100, 100}, {250, 250});
    struct Case {
        Node* node;
        int insideX, insideY, outsideX, outsideY;
    };
    for (auto& [node, insideX, insideY, outsideX, outsideY] :
         {Case{rectangle, 299, 249, 299, 252}, {circle, 200, 155, 240, 240}}) {
        // Far larger than either window, so a dark point outside is the work of the clipping.
        node->addChild(Sprite::create(picture(400)));
        auto image = shown(node);
        EXPECT_EQ(redAt(image, insideX, insideY), 200);
        EXPECT_EQ(redAt(image, outsideX, outsideY), 0);
    }
}

TEST_F(UnopenedEffects, GreyPictures) {
    expectShown(CCGraySprite::createWithSpriteFrame(picture(40)), {118, 118, 118});
    // A missing frame gives no sprite and must not crash.
    EXPECT_FALSE(CCGraySprite::createWithSpriteFrame(nullptr));
}

TEST_F(UnopenedEffects, CopiesInOtherColours) {
    // With true the copy is lighter: each channel gains 50 on (100, 210, 0), and 210 stops at 255.
    // With false all channels become equal, which is grey.
    expectShown(CCCommonUtils::graylightWithCCSprite(Sprite::create(green()), true), {150, 255, 50});
    expectShown(CCCommonUtils::graylightWithCCSprite(Sprite::create(green()), false), {104, 104, 104});
}

TEST_F(UnopenedEffects, TurnsTheHue) {
    struct Case {
        float turns;
        int opacity;
        Color3 shown;
    };
    // A third of a turn moves every channel on by one place, so red's 100 goes to green and
    // green's 210 to blue. A full turn changes nothing, and there the opacity of 128 halves the
    // colour.
    for (auto& [turns, opacity, shown] : {Case{0, 255, {100, 210, 0}}, {1 / 3.f, 255, {0, 100, 210}}, {1, 128, {50, 105, 0}}}) {
        auto* sprite = CCSpriteWithHue::create(green());
        sprite->setHue(turns * 2 * std::numbers::pi_v<float>);
        sprite->setOpacity(opacity);
        expectShown(sprite, shown);
    }
}

TEST_F(UnopenedEffects, BlurOutlineAndLight) {
    using namespace SpriteEffects;
    auto drawn = [](auto* effect, Texture* picture) {
        auto* sprite = Sprite::create(picture);
        // The effect gets its target before its shader is handed to the sprite.
        effect->setTarget(sprite);
        sprite->setShader(effect->getShader());
        return sprite;
    };
    auto ring = [] {  // blue, around a hole that is narrower than an outline
        // An odd side has an exact middle pixel, 127; the hole reaches one pixel from it each way
        // and is 3 by 3.
        constexpr int side = 255, middle = side / 2;
        Image image{side, side, {}};
        for (int i = 0; i < side * side; ++i) {
            // Blue follows the opacity, so the pixels of the hole are zero in all channels and
            // bring no colour of their own.
            uint8_t solid = std::abs(i % side - middle) > 1 || std::abs(i / side - middle) > 1 ? 255 : 0;
            image.pixels.insert(image.pixels.end(), {0, 0, solid, solid});
        }
        return Texture::create(std::move(image));
    };
    expectShown(drawn(EffectBlur::create(40, 4), ring()), {0, 0, 255});
    // The ring has no white, so this colour can only come from the outline reaching into the hole.
    expectShown(drawn(EffectOutline::create(), ring()), {255, 255, 255});
    expectShown(drawn(EffectOutline2::create(), ring()), {191, 38, 57}, 65);

    auto* lamp = EffectNormalMapped::create();
    // In a normal map this colour means a flat surface that faces the viewer, so relief plays no
    // part in the result.
    lamp->getShader()->setTexture("u_normalMap", Texture::create(Image{1, 1, {128, 128, 255, 255}}));
    lamp->setLightPos({0.5f, 0.5f}, 100);
    lamp->setLightColor({255, 0, 0});
    // Under a red light the red stays at 100, while green falls to a fifth, from 210 to 42.
    expectShown(drawn(lamp, green()), {100, 42, 0});
}

}  // namespace
