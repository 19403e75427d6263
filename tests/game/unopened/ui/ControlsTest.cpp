/*
 * Puts single controls on a scene and checks their edges, sizes and callbacks. Touches go either
 * straight to a control or through the scene as taps, and the numbers lie right on and beside each
 * border. The labels are checked for two kinds of font, which treat the font size differently.
 */
#include "engine/draw/SpriteFrame.h"
#include "game/unopened/ui/controls/ButtonNode.h"
#include "game/unopened/ui/controls/CCTouchNode.h"
#include "game/unopened/ui/popups/ReturnTitleUI.h"
#include "game/unopened/ui/text/CCLabelLoaders.h"
#include "game/unopened/ui/text/CCLabelQoBMFont.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class UnopenedControls : public WidgetTest {
protected:
    // The controls take pictures from this sheet, so it has to be there before the first one is
    // created.
    UnopenedControls() { FrameCache::shared().addSheet("Common/Common_1.plist"); }
};

TEST_F(UnopenedControls, ADiamondKnowsItsEdges) {
    auto* diamond = make<CCTouchNode>();
    diamond->init(100, 50);
    Ref<Touch> touch = make<Touch>(0, Vec2{300, 300});
    EXPECT_FALSE(diamond->touchedInside(touch)) << "without parent";
    diamond->setPosition(300, 300);
    scene->addChild(diamond);
    struct Case {
        Vec2 place;
        bool inside;
    };
    // The diamond reaches 50 to each side and 25 up and down, and its edge belongs to it. At 25 to
    // the side half of that is used, leaving 12.5 in height: 12 is inside, 13 is not.
    for (auto& [place, inside] :
         {Case{{300, 300}, true}, {{350, 300}, true}, {{350, 301}, false}, {{325, 312}, true}, {{325, 313}, false}}) {
        touch->moveTo(place);
        EXPECT_EQ(diamond->touchedInside(touch), inside) << place.x << ", " << place.y;
    }
}

TEST_F(UnopenedControls, AButtonKnowsItsEdges) {
    auto* button = ButtonNode::create({100, 60});
    button->setPosition(200, 200);
    scene->addChild(button);
    std::vector<bool> begun, ended;
    button->setTouchDoBegin([&](bool inside) { begun.push_back(inside); });
    button->setTouchDoEnd([&](bool inside) { ended.push_back(inside); });
    // The button covers x from 150 to 250 and y from 170 to 230, but the right and upper edges are
    // no longer part of it. This tap therefore calls neither function.
    tap({250, 200});
    frames(30);
    tap({249, 229});
    frames(30);
    down({200, 200});
    // Let go on the upper edge: the end is still reported, but as outside.
    up({200, 230});
    button->setVisible(false);
    // An invisible button reports nothing, so both lists keep two entries.
    tap({200, 200});
    EXPECT_THAT(begun, ElementsAre(true, true));
    EXPECT_THAT(ended, ElementsAre(true, false));
}

TEST_F(UnopenedControls, BitmapFontsAreSizedByScale) {
    auto* label = CCLabelQoBMFont::create("12", 36);
    label->setScale(1);
    // Size 36 on letters of 30 gives 1.2. That factor stays hidden from getScale(), which returns
    // just what was set.
    EXPECT_EQ(label->getOriginScaleX(), 1.2f);
    EXPECT_EQ(label->getScale(), 1);
}

TEST_F(UnopenedControls, LayoutsDressLabelsThatTheCodeWrites) {
    const LabelLook look{.color = Color3{1, 2, 3}, .opacity = 40, .fontSize = 60, .dimensions = Size{90, 30}};
    // The plain loader makes no label; only the two loaders for a certain font do.
    EXPECT_EQ(CCLabelQoLoader().load(look), nullptr);
    auto *own = CCLabelQoBMFontLoader().load(look), *device = CCLabelQoTTFLoader().load(look);
    for (auto* label : {own, device}) {
        EXPECT_EQ(label->getColor(), Color3(1, 2, 3));
        EXPECT_EQ(label->getOpacity(), 40);
        EXPECT_EQ(label->getContentSize().width, 90);
        EXPECT_EQ(label->getString(), "");
    }
    // The same 30 as above: 60 / 30 = 2.
    EXPECT_EQ(own->getScaleX(), 2) << "its letters are sized by scale";
    // The size from the layout is not taken over here; the label keeps the one that every new
    // label has.
    EXPECT_EQ(device->getFontSize(), Label::create()->getFontSize());
}

TEST_F(UnopenedControls, TheTitleBarLeadsBack) {
    int touches = 0;
    auto* bar = ReturnTitleUI::create("March", nullptr, [&](Widget*, TouchEvent) { ++touches; });
    scene->addChild(bar);
    EXPECT_EQ(bar->find<Label>("title")->getString(), "March");
    tap(bar->findNode("backBtn")->toWorld({5, 5}));
    // One tap is two events, its beginning and its end.
    EXPECT_EQ(touches, 2);
    auto* background = bar->findNode("dikuang_title");
    // The upper left corner of the background must meet that of the window.
    EXPECT_EQ(background->toWorld({0, background->getContentSize().height}), Vec2(0, Director::shared().getWinSize().height));
}

}  // namespace
