#include "engine/draw/SpriteFrame.h"
#include "game/ui/controls/ButtonNode.h"
#include "game/ui/controls/CCSliderBar.h"
#include "game/ui/controls/CCStarBar.h"
#include "game/ui/controls/CheckBoxZem.h"
#include "game/ui/text/CCLabelBatch.h"
#include "game/ui/text/CCLabelQoBMFont.h"
#include "game/unopened/items/GoodItemCell.h"
#include "game/unopened/ui/controls/CCTouchNode.h"
#include "game/unopened/ui/popups/ReturnTitleUI.h"
#include "game/unopened/ui/text/CCLabelLoaders.h"
#include "tests/engine/widgets/Finger.h"
#include "tests/game/app/Journal.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class GameControlsTest : public WidgetTest {
protected:
    GameControlsTest() {
        for (auto* sheet : {"Common/Common_1.plist", "Common/Common_3.plist"}) FrameCache::shared().addSheet(sheet);
    }
    template <class Kind>
    Kind* shown(Kind* node, Vec2 place) {
        node->setPosition(place);
        scene->addChild(node);
        return node;
    }
};

TEST_F(GameControlsTest, ACheckBoxThatCannotBeChosenCanStillBeCleared) {
    Newsreader posted;
    auto* box = shown(CheckBoxZem::create(true, "btn_small_blue.png"), {100, 100});
    tap({100, 100});
    tap({100, 100});
    box->setCanSelect(false);
    tap({100, 100});
    EXPECT_FALSE(box->isSelected());
    tap({100, 100});
    EXPECT_FALSE(box->isSelected());
    EXPECT_THAT(posted.take(), ElementsAre("checkBoxUnselect", "checkBoxSelect", "checkBoxUnselect"));
}

TEST_F(GameControlsTest, ASliderPutsThumbAndProgressAtItsValue) {
    auto* background = NineSlice::create();
    background->setContentSize({300, 20});
    auto *progress = Sprite::create(), *thumb = Sprite::create();
    progress->setContentSize({100, 20});
    thumb->setContentSize({20, 20});
    auto* slider = shown(CCSliderBar::createSlider(background, progress, thumb), {200, 100});
    slider->setRange(0, 10);
    slider->setValue(5);
    EXPECT_EQ(thumb->getPositionX(), 150);
    EXPECT_EQ(progress->getScaleX(), 1.5f);
    slider->setProgressScaleX(2);
    EXPECT_EQ(progress->getScaleX(), 1);

    std::vector<std::pair<float, bool>> told;
    slider->addHandler(ControlEvent::ValueChanged, nullptr,
                       [&](Object*, ControlEvent) { told.emplace_back(slider->getValue(), slider->isTouchFinished()); });
    down({200, 100});
    move({260, 100});
    up({260, 100});
    EXPECT_THAT(told, ElementsAre(std::pair(7.f, false), std::pair(7.f, true)));

    slider->setRange(3, 3);
    EXPECT_EQ(thumb->getPositionX(), 0);
}

TEST_F(GameControlsTest, StarsLightUpOneByOne) {
    auto* bar = shown(CCStarBar::createStarBar(5), {100, 100});
    auto lit = [&] {
        std::string lit;
        for (auto& child : bar->getChildren())
            if (!dynamic_cast<Sprite*>(child.get())) lit += child->isVisible() ? '*' : '.';
        return lit;
    };
    struct Case {
        int stars;
        float value;
        bool full;
        const char* lit;
    };
    for (auto& [stars, value, full, expected] : {
             Case{1, 0, false, "....."},
             {1, 2, false, "*...."},
             {3, 0, false, "***.."},
             {1, 4, false, "*...."},
             {5, 2, false, "*****"},
             {5, 3, true, "*****"},
             {0, 0, false, "*****"},
         }) {
        bar->setProgress(stars, value, full);
        frames(30);
        EXPECT_EQ(lit(), expected) << stars;
    }
}

TEST_F(GameControlsTest, TouchPlacesKnowTheirEdges) {
    auto* button = shown(ButtonNode::create({100, 60}), {200, 200});
    std::vector<bool> begun, ended;
    button->setTouchDoBegin([&](bool inside) { begun.push_back(inside); });
    button->setTouchDoEnd([&](bool inside) { ended.push_back(inside); });
    tap({250, 200});
    frames(30);
    tap({249, 229});
    frames(30);
    down({200, 200});
    up({200, 230});
    button->setVisible(false);
    tap({200, 200});
    EXPECT_THAT(begun, ElementsAre(true, true));
    EXPECT_THAT(ended, ElementsAre(true, false));

    auto* diamond = make<CCTouchNode>();
    diamond->init(100, 50);
    Ref<Touch> touch = make<Touch>(0, Vec2{300, 300});
    EXPECT_FALSE(diamond->touchedInside(touch)) << "without parent";
    shown(diamond, {300, 300});
    struct Case {
        Vec2 place;
        bool inside;
    };
    for (auto& [place, inside] :
         {Case{{300, 300}, true}, {{350, 300}, true}, {{350, 301}, false}, {{325, 312}, true}, {{325, 313}, false}}) {
        touch->moveTo(place);
        EXPECT_EQ(diamond->touchedInside(touch), inside) << place.x << ", " << place.y;
    }
}

TEST_F(GameControlsTest, BitmapFontsAreSizedByScale) {
    auto* label = CCLabelQoBMFont::create("12", 36);
    label->setScale(1);
    EXPECT_EQ(label->getOriginScaleX(), 1.2f);
    EXPECT_EQ(label->getScale(), 1);

    auto* batch = shown(CCLabelBatchNode::create("Arial_Bold.fnt"), {});
    auto* level = CCLabelBatch::create();
    level->initWithBatchNode("17", batch);
    EXPECT_EQ(level->getParent(), batch);
    EXPECT_EQ(level->getFont(), "Arial_Bold.fnt");
    EXPECT_GT(level->getContentSize().width, 0);
}

TEST_F(GameControlsTest, LayoutsDressLabelsThatTheCodeWrites) {
    const LabelLook look{.color = Color3{1, 2, 3}, .opacity = 40, .fontSize = 60, .dimensions = Size{90, 30}};
    EXPECT_EQ(CCLabelQoLoader().load(look), nullptr);
    auto *own = CCLabelQoBMFontLoader().load(look), *device = CCLabelQoTTFLoader().load(look);
    for (auto* label : {own, device}) {
        EXPECT_EQ(label->getColor(), Color3(1, 2, 3));
        EXPECT_EQ(label->getOpacity(), 40);
        EXPECT_EQ(label->getContentSize().width, 90);
        EXPECT_EQ(label->getString(), "");
    }
    EXPECT_EQ(own->getScaleX(), 2) << "its letters are sized by scale";
    EXPECT_EQ(device->getFontSize(), Label::create()->getFontSize());
}

TEST_F(GameControlsTest, AnItemExplainsItselfBesideItsPicture) {
    auto* cell = GoodItemCell::create("-1", 3);
    ASSERT_TRUE(cell);
    shown(cell, {200, 100});
    EXPECT_EQ(cell->GetPosByTouchType(), Vec2(100, 150));
    cell->setPosition(201, 100);
    EXPECT_EQ(cell->GetPosByTouchType(), Vec2(-149, 150));
    cell->setTouchTypePos(1);
    EXPECT_EQ(cell->GetPosByTouchType(), Vec2());
    EXPECT_EQ(cell->find<Label>("Text_1")->getString(), "×3");
    EXPECT_FALSE(cell->findNode("Text_name")->isVisible());
}

TEST_F(GameControlsTest, TheTitleBarLeadsBack) {
    int touches = 0;
    auto* bar = ReturnTitleUI::create("March", nullptr, [&](Widget*, TouchEvent) { ++touches; });
    scene->addChild(bar);
    EXPECT_EQ(bar->find<Label>("title")->getString(), "March");
    tap(bar->findNode("backBtn")->toWorld({5, 5}));
    EXPECT_EQ(touches, 2);
    auto* background = bar->findNode("dikuang_title");
    EXPECT_EQ(background->toWorld({0, background->getContentSize().height}), Vec2(0, Director::shared().getWinSize().height));
}

}  // namespace
