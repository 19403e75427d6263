/*
 * Checks four small controls on a bare scene: a check box, a slider, a star bar and a batch of
 * labels. Each test places its control with the fixture's helper, works it by touches or setters,
 * and then reads the state of the control or of its child nodes. The frame sheets are loaded first
 * because the controls draw their pictures from them.
 */
#include "engine/draw/SpriteFrame.h"
#include "game/ui/controls/CCSliderBar.h"
#include "game/ui/controls/CCStarBar.h"
#include "game/ui/controls/CheckBoxZem.h"
#include "game/ui/text/CCLabelBatch.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/game/app/Journal.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class GameControlsTest : public WidgetTest {
protected:
    GameControlsTest() {
        for (auto* sheet : {"Common/Common_1.plist", "Common/Common_3.plist"}) FrameCache::shared().addSheet(sheet);
    }
    // Returns the node it was given in its own type, so a control can be created, placed and kept
    // in one expression.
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
    // The box starts selected, so two taps clear and select it again. From here the third tap may
    // still clear it, but the fourth neither selects nor posts anything.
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
    // 5 is half of 0 to 10, so the thumb stands at half of 300, and the progress, 100 wide, is
    // stretched to 150.
    EXPECT_EQ(thumb->getPositionX(), 150);
    EXPECT_EQ(progress->getScaleX(), 1.5f);
    slider->setProgressScaleX(2);
    // The given scale belongs to the full range, so at half the range 2 becomes 1.
    EXPECT_EQ(progress->getScaleX(), 1);

    std::vector<std::pair<float, bool>> told;
    slider->addHandler(ControlEvent::ValueChanged, nullptr,
                       [&](Object*, ControlEvent) { told.emplace_back(slider->getValue(), slider->isTouchFinished()); });
    // Touching the thumb where it stands changes nothing and is not told. Moving 60 right gives
    // 210 of 300, which is 7; letting go tells the same value once more, now as finished.
    down({200, 100});
    move({260, 100});
    up({260, 100});
    EXPECT_THAT(told, ElementsAre(std::pair(7.f, false), std::pair(7.f, true)));

    // A range without length has no fraction to compute, and the thumb goes to the start.
    slider->setRange(3, 3);
    EXPECT_EQ(thumb->getPositionX(), 0);
}

TEST_F(GameControlsTest, AsManyStarsLightUpAsAreReached) {
    auto* bar = shown(CCStarBar::createStarBar(5), {100, 100});
    auto lit = [&] {
        std::string lit;
        // The bar's sprites are passed over; each remaining child stands for one star and is lit
        // when visible.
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
    // The rows run on the same bar, so their order matters: the last one asks for 0 stars and
    // still finds the five of the row before it lit.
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

TEST_F(GameControlsTest, ABatchGivesItsLabelsTheFont) {
    auto* batch = shown(CCLabelBatchNode::create("Arial_Bold.fnt"), {});
    auto* level = CCLabelBatch::create();
    // This also makes the label a child of the batch, so it needs no addChild.
    level->initWithBatchNode("17", batch);
    EXPECT_EQ(level->getParent(), batch);
    EXPECT_EQ(level->getFont(), "Arial_Bold.fnt");
    EXPECT_GT(level->getContentSize().width, 0);
}

}  // namespace
