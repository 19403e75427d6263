/*
 * Draws clipped scenes and probes single pixels of the resulting picture. The clipped child is a
 * red layer larger than any mask, so red at a probe means that the mask lets that place through,
 * and dark means that nothing was drawn there. A scene put up with shown stays up, so a later
 * window().capture() sees changes made to its nodes since.
 */
#include "engine/draw/ClippingNode.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/DrawNode.h"
#include "engine/draw/Sprite.h"
#include "tests/engine/draw/Screen.h"

using namespace engine;
using namespace tests;

namespace {

ColorLayer* everywhere(Color4 color) { return ColorLayer::create(color, {640, 480}); }

/// A mask of 100 by 100 from the corner on: opaque on the left, nearly transparent on the right.
Node* halfTransparent() {
    // Two pixels stretched to 100 by 100, so each covers a half 50 wide. The right one has an
    // alpha of 20 / 255, about 0.08.
    auto* sprite = Sprite::create(picture(2, {{255, 255, 255, 255}, {255, 255, 255, 20}}));
    sprite->setContentSize({100, 100});
    sprite->setAnchorPoint({0, 0});
    return sprite;
}

TEST(ClippingNode, ShowsItsChildrenWhereItsMaskSays) {
    struct Case {
        const char* what;
        std::function<ClippingNode*()> make;
        bool left, right, outside;
    };
    const Case cases[] = {
        {"all of a sprite", [] { return ClippingNode::create(halfTransparent()); }, true, true, false},
        {"above a threshold",
         [] {
             auto* node = ClippingNode::create(halfTransparent());
             // The left half with alpha 1 passes 0.5, the right half with 0.08 does not.
             node->setAlphaThreshold(0.5f);
             return node;
         },
         true, false, false},
        {"inverted",
         [] {
             auto* node = ClippingNode::create(halfTransparent());
             node->setAlphaThreshold(0.5f);
             node->setInverted(true);
             return node;
         },
         false, true, true},
        {"a transparent layer",
         [] {
             // Without a threshold the area of the mask counts and not its opacity, so even an
             // invisible layer lets children show.
             return ClippingNode::create(ColorLayer::create(nothing, {50, 100}));
         },
         true, false, false},
        {"its own size",
         [] {
             return ClippingNode::create(Size{100, 100});
         },
         true, true, false},
        {"its own size, turned",
         [] {
             auto* node = ClippingNode::create(Size{200, 50});
             node->setRotation(-90);  // 50 wide to the left of the corner, 200 high
             // Turning puts the strip at x from -50 to 0; this moves it to 0 to 50, so the probe
             // at 25 is inside and the one at 75 outside.
             node->setPosition(50, 0);
             return node;
         },
         true, false, false},
    };
    for (auto& [what, make, left, right, outside] : cases) {
        SCOPED_TRACE(what);
        auto* node = make();
        node->setAnchorPoint({0, 0});
        node->addChild(everywhere(red));
        auto* after = ColorLayer::create(blue, {10, 10});
        after->setPosition(300, 300);
        Image image = shown({node, after});
        EXPECT_EQ(colorAt(image, 25, 50) == red, left);
        EXPECT_EQ(colorAt(image, 75, 50) == red, right);
        EXPECT_EQ(colorAt(image, 200, 200) == red, outside);
        EXPECT_EQ(colorAt(image, 305, 305), blue) << "what comes after it is not clipped";
    }
}

TEST(ClippingNode, MasksNarrowEachOther) {
    auto* outer = ClippingNode::create(ColorLayer::create(nothing, {100, 100}));
    // The slanted edge runs along y = x - 50. At (90, 10) the point is below it and inside; at
    // (60, 50) it is above it and outside.
    const Vec2 triangle[] = {{50, 0}, {200, 0}, {200, 150}};
    auto* polygon = DrawNode::create();
    polygon->drawPolygon(triangle, green);
    auto* inner = ClippingNode::create(polygon);
    inner->addChild(everywhere(red));
    outer->addChild(inner);
    // Lies outside the triangle but inside the outer mask, so seeing it proves that the inner mask
    // ends with its own node.
    outer->addChild(ColorLayer::create(blue, {10, 10}));
    Image image = shown(outer);
    EXPECT_EQ(colorAt(image, 90, 10), red);
    EXPECT_EQ(colorAt(image, 60, 50), dark);   // outside the inner mask
    EXPECT_EQ(colorAt(image, 150, 10), dark);  // outside the outer one
    EXPECT_EQ(colorAt(image, 5, 5), blue);
}

TEST(ClippingNode, FollowsItsSizeAndItsMask) {
    auto* clip = ClippingNode::create(Size{100, 100});
    clip->setAnchorPoint({0, 0});
    clip->addChild(everywhere(red));
    EXPECT_EQ(colorAt(shown(clip), 80, 50), red);
    clip->setContentSize({50, 100});
    EXPECT_EQ(colorAt(window().capture(), 80, 50), dark);

    auto* mask = ColorLayer::create(nothing, {20, 20});
    // The mask takes over from the size: (40, 40) is within 50 by 100 but outside 20 by 20.
    clip->setMask(mask);
    EXPECT_EQ(colorAt(window().capture(), 40, 40), dark);
    // Now covers 30 to 50 both ways, so the clip has to follow a mask that moves after it was set.
    mask->setPosition(30, 30);
    EXPECT_EQ(colorAt(window().capture(), 40, 40), red);
}

}  // namespace
