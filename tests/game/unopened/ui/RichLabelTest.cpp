#include "game/unopened/ui/text/CCImage_richlabel.h"
#include "host/java/Machine.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

/// Draws every text as two pixels, or fewer bytes than it says.
class RichLabel : public testing::Test {
protected:
    RichLabel() {
        // The unnamed parameters are not looked at, but they must stay: the list has to match the
        // call in number, order and type.
        renderer.method("createRichLabelBitmap", [this](std::string text, std::string font, int size, float red, float, float,
                                                        int align, int width, int, bool shadow, float, float down, int, float,
                                                        bool stroke, float, float, float, float, float, bool sizeOnly) {
            told = fmt::format("{} {} {} {} {} {} {} {} {} {}", text, font, size, red, align, width, shadow, down, stroke,
                               sizeOnly);
            // The bitmap is not a return value: it arrives through native calls made while the
            // Java method is still running.
            draw();
        });
    }
    void draw() {
        java::callNative(Java_org_vantor_lib_CCImage_1richlabel_nativeResetBitmapDC);
        java::callNative(Java_org_vantor_lib_CCImage_1richlabel_nativeSaveLinkMeta, 1, 2, 3, 4, 5, 6, 7);
        java::callNative(Java_org_vantor_lib_CCImage_1richlabel_nativeSaveShadowStrokePadding, 3.f, 4.f);
        // Two pixels by one at four bytes each need 8 bytes, just what the list holds.
        java::callNative(Java_org_vantor_lib_CCImage_1richlabel_nativeInitBitmapDC, 2, 1, pixels);
    }

    java::Class renderer{"org/vantor/lib/CCImage_richlabel"};
    std::string told;
    std::vector<jbyte> pixels{1, 2, 3, 4, 5, 6, 7, 8};
};

TEST_F(RichLabel, IsDrawnByJava) {
    auto* texture = CCTexture2D_richlabel::create();
    ccRichFontDefinition look{.fontName = "Nowhere", .fontSize = 30, .horizontalAlignment = HorizontalAlignment::Right};
    look.dimensions = {200, 0};
    look.shadowOn = true;
    look.shadowOffset = {1, 2};
    ASSERT_TRUE(texture->initWithRichString("hello", look));
    // The shadow's vertical offset of 2 reaches Java as -2.
    EXPECT_EQ(told, "hello Nowhere 30 1 18 200 true -2 false false");
    EXPECT_EQ(texture->getSize(), (Size{2, 1}));
    // The seventh number from Java becomes the third field, and the others move back by one.
    EXPECT_THAT(texture->getLinkMetas(), ElementsAre(LinkMeta{1, 2, 7, 3, 4, 5, 6}));
    EXPECT_EQ(texture->getShadowStrokePadding(), (Vec2{3, 4}));

    told.clear();
    // The texture remembers its text and look, so it can be drawn again without its owner.
    TextureCache_richlabel::reloadAllTextures();
    EXPECT_EQ(told, "hello Nowhere 30 1 18 200 true -2 false false");

    EXPECT_EQ(CCImage_richlabel::measureRichString("x", "Nowhere", 20, 90, 0, 0, 2), (Size{2, 1}));
    EXPECT_EQ(told, "x Nowhere 20 0 51 90 false 0 true true");
}

TEST_F(RichLabel, RefusesWhatCannotBeDrawn) {
    CCImage_richlabel image;
    EXPECT_TRUE(image.initWithRichStringShadowStroke("x", {}, 51));
    EXPECT_THAT(image.pixels, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8));
    // Seven bytes are left for a bitmap that still claims to need eight.
    pixels.pop_back();
    EXPECT_FALSE(image.initWithRichStringShadowStroke("x", {}, 51)) << "too few bytes";
    told.clear();
    EXPECT_FALSE(CCTexture2D_richlabel::create()->initWithRichString("x", "Nowhere", 20, {}, HorizontalAlignment::Left,
                                                                     VerticalAlignment(3)));
    // An alignment of 3 is refused before Java is called.
    EXPECT_EQ(told, "");
}

}  // namespace
