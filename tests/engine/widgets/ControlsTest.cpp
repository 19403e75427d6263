/*
 * Sends simulated touches to buttons, a check box, sliders and a picture, and checks which events
 * they report and what state they end in. A widget is given its rectangle and put in the scene by
 * show, or built into a list by hand; down, move, up, tap and drag then act at points of the
 * scene, while handlers note what arrives. The order of what was noted matters as much as the
 * content.
 */
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Slider.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace engine;

namespace {

class ControlsTest : public WidgetTest {
protected:
    // The position is the middle of the rectangle, so the widget covers it only with its anchor at
    // its centre: {100, 100, 100, 50} is placed at 150, 125.
    template <class T>
    T* show(T* widget, Rect place) {
        widget->setContentSize(place.size);
        widget->setPosition(place.midX(), place.midY());
        scene->addChild(widget);
        return widget;
    }
    // Events are single bits, so doubling from 1 to 256 registers nine of them. They share one
    // list, which keeps the order across kinds; an event with a higher bit would not be noticed
    // here.
    void record(Control* control) {
        for (int event = 1; event <= 256; event *= 2)
            control->addHandler(ControlEvent(event), nullptr, [this](Object*, ControlEvent event) { events.push_back(event); });
    }
    std::vector<ControlEvent> events;
};

TEST_F(ControlsTest, AButtonTellsWhereTheFingerGoes) {
    auto* button = show(ControlButton::create("OK"), {100, 100, 100, 50});
    record(button);
    down({150, 125});
    EXPECT_EQ(button->getState(), ControlState::Highlighted);
    move({250, 125});
    EXPECT_EQ(button->getState(), ControlState::Normal);
    move({150, 125});
    up({250, 125});
    using enum ControlEvent;
    // Crossing the edge is told before the place where the finger now is. The last up lands
    // outside with no move before it, so there is no second DragExit.
    EXPECT_EQ(events, (std::vector{TouchDown, DragExit, DragOutside, DragEnter, DragInside, TouchUpOutside}));
}

TEST_F(ControlsTest, OnlyAVisibleAndEnabledButtonKeepsTheTouch) {
    int behind = 0, inFront = 0;
    auto* lower = show(ControlButton::create(), {0, 0, 100, 100});
    lower->addHandler(ControlEvent::TouchUpInside, nullptr, [&](Object*, ControlEvent) { ++behind; });
    // Covers the lower button entirely and was added later, so it is asked first. Each tap below
    // must count for exactly one of the two.
    auto* upper = show(ControlButton::create(), {0, 0, 100, 100});
    upper->addHandler(ControlEvent::TouchUpInside, nullptr, [&](Object*, ControlEvent) { ++inFront; });

    tap({50, 50});
    EXPECT_EQ(std::pair(inFront, behind), std::pair(1, 0));
    upper->setEnabled(false);
    tap({50, 50});
    EXPECT_EQ(std::pair(inFront, behind), std::pair(1, 1));
    upper->setEnabled(true);
    upper->setVisible(false);
    tap({50, 50});
    EXPECT_EQ(std::pair(inFront, behind), std::pair(1, 2));
    upper->setVisible(true);
    // One flat axis is enough: the button has no height left, and a point can't be converted back
    // into its coordinates.
    upper->setScaleY(0);
    tap({50, 50});
    EXPECT_EQ(std::pair(inFront, behind), std::pair(1, 3)) << "what is scaled to nothing can't be touched";
}

TEST_F(ControlsTest, AButtonMayRemoveItselfAndOutliveItsHandlersOwner) {
    Ref<ControlButton> button = show(ControlButton::create(), {0, 0, 100, 100});
    int calls = 0;
    {
        Ref<Node> owner = Node::create();
        // The owner goes with the end of this block, and the handler has to go silent with it: the
        // second tap leaves calls at 1.
        button->addHandler(ControlEvent::TouchUpInside, owner, [&](Object*, ControlEvent) { ++calls; });
        tap({50, 50});
    }
    frames(1);
    tap({50, 50});
    EXPECT_EQ(calls, 1);

    button->addHandler(ControlEvent::TouchUpInside, nullptr, [&](Object* sender, ControlEvent) {
        static_cast<Node*>(sender)->removeFromParent();
        // Gives up the test's own reference while the button is still calling this handler. The
        // next line still uses what the handler captured, so both must last until it returns.
        button = nullptr;
        ++calls;
    });
    tap({50, 50});
    tap({50, 50});
    EXPECT_EQ(calls, 2);
}

TEST_F(ControlsTest, WhomAnEarlierHandlerRemovesHearsNoMore) {
    auto* button = show(ControlButton::create(), {0, 0, 100, 100});
    Ref<Node> first = Node::create(), second = Node::create();
    int calls = 0;
    // Added first and therefore called first. The removal has to count for the event that is being
    // sent, not just for the next one.
    button->addHandler(ControlEvent::TouchUpInside, first, [&](Object*, ControlEvent) { button->removeHandlers(second); });
    button->addHandler(ControlEvent::TouchUpInside, second, [&](Object*, ControlEvent) { ++calls; });
    tap({50, 50});
    EXPECT_EQ(calls, 0);
}

TEST_F(ControlsTest, AButtonShowsTheLookOfItsState) {
    auto* button = ControlButton::create("Train");
    button->setTitle("Locked", ControlState::Disabled);
    button->setTitleColor({255, 0, 0}, ControlState::Selected);
    EXPECT_EQ(button->getContentSize(), button->getTitleLabel()->getContentSize());
    button->setEnabled(false);
    EXPECT_EQ(button->getTitleLabel()->getString(), "Locked");
    button->setEnabled(true);
    button->setSelected(true);
    // Selected was given a colour but no title, so the title from create stays while the colour
    // changes.
    EXPECT_EQ(button->getTitleLabel()->getString(), "Train");
    EXPECT_EQ(button->getTitleLabel()->getColor(), (Color3{255, 0, 0}));
}

TEST_F(ControlsTest, ACheckBoxTellsOfTapsButNotOfCode) {
    auto* box = show(CheckBox::create(nullptr, nullptr), {0, 0, 40, 40});
    std::vector<bool> told;
    box->addHandler(ControlEvent::ValueChanged, nullptr, [&](Object*, ControlEvent) { told.push_back(box->isSelected()); });
    tap({20, 20});
    box->setSelected(false);
    tap({20, 20});
    tap({20, 20});
    // Tap on, set off by code, tap on, tap off: had the code's change been told too, a false would
    // stand between the first two.
    EXPECT_EQ(told, (std::vector{true, true, false}));
}

TEST_F(ControlsTest, ASliderFollowsTheFingerAndTellsOfEverySetting) {
    auto* thumb = Node::create();
    thumb->setContentSize({40, 40});
    auto* slider = show(Slider::create(Node::create(), ProgressBar::create(), thumb), {100, 100, 200, 20});
    slider->setRange(1, 5);
    std::vector<float> told;
    slider->addHandler(ControlEvent::ValueChanged, nullptr, [&](Object*, ControlEvent) { told.push_back(slider->getValue()); });

    // Cut to the end of the range, 5. The next call changes nothing and is told all the same, so 5
    // is noted twice.
    slider->setValue(9);
    slider->setValue(5);
    EXPECT_EQ(told, (std::vector<float>{5, 5}));
    down({290, 125});  // on the thumb, beside the track: nothing jumps
    EXPECT_EQ(slider->getValue(), 5);
    // The track runs from 100 to 300 for values 1 to 5, 50 points for each step. The finger took
    // the thumb 10 points left of its middle at 300 and keeps that distance: at 190 the middle is
    // at 200, which is 3.
    move({190, 125});
    up({190, 125});
    EXPECT_FLOAT_EQ(slider->getValue(), 3);
    tap({150, 110});
    EXPECT_FLOAT_EQ(slider->getValue(), 2);
    tap({250, 125});
    EXPECT_FLOAT_EQ(slider->getValue(), 4) << "beside the track, as high as the thumb";
    // Two settings by code, one move and two taps; letting go where the finger already was adds
    // nothing.
    EXPECT_EQ(told.size(), 5u);
}

TEST_F(ControlsTest, ASliderInAListLeavesItTheFingerThatScrolls) {
    auto* list = ScrollView::create({300, 300});
    list->setDirection(ScrollDirection::Vertical);
    list->setContainerSize({300, 2000});
    list->setContentOffset({0, -800});
    scene->addChild(list);
    auto* thumb = Node::create();
    thumb->setContentSize({40, 40});
    auto* slider = Slider::create(Node::create(), ProgressBar::create(), thumb);
    slider->setContentSize({200, 20});
    slider->setPosition(150, 1000);  // seen at 200, and its track from 50 to 250
    list->addChild(slider);

    struct Case {
        const char* what;
        Vec2 from, to;
        float value;
        bool scrolls;
    };
    // With the track from 50 to 250, x = 200 gives 150 / 200 = 0.75, and 152 gives 0.51. The first
    // case goes 60 up and 20 aside, so the list takes it and the value stays 0. The last also goes
    // further up than aside, but starts on the thumb, which stands at 50 for value 0, and so
    // remains with the slider.
    for (auto& [what, from, to, value, scrolls] :
         {Case{"up", {200, 200}, {180, 260}, 0, true}, Case{"sideways", {150, 200}, {200, 220}, 0.75f, false},
          Case{"a tap", {150, 200}, {152, 203}, 0.51f, false}, Case{"the thumb", {50, 200}, {100, 260}, 0.25f, false}}) {
        SCOPED_TRACE(what);
        // An earlier case may have scrolled the list or moved the thumb, and both would shift the
        // points above.
        list->setContentOffset({0, -800});
        slider->setValue(0);
        drag(from, to);
        EXPECT_NEAR(slider->getValue(), value, 0.001f);
        EXPECT_EQ(list->getContentOffset().y != -800, scrolls);
    }

    down({280, 100});
    // Moves in small steps beside the track, so that the list is still gliding when the finger
    // leaves it.
    for (float y = 110; y <= 160; y += 10) move({280, y});
    up({280, 160});
    slider->setValue(0);
    // The slider has moved with the list, so its height is asked for anew. At 150 a tap would
    // otherwise set 0.5.
    tap({150, slider->toWorld({0, 10}).y});
    EXPECT_EQ(slider->getValue(), 0) << "the finger has only stopped the list";
}

TEST_F(ControlsTest, APictureReportsAllPhasesOfATouch) {
    auto* picture = show(ImageView::create(), {0, 0, 100, 100});
    std::vector<int> phases;
    picture->setTouchHandler([&](Widget*, TouchEvent event) { phases.push_back(int(event)); });
    tap({50, 50});
    EXPECT_TRUE(phases.empty());
    picture->setTouchEnabled(true);
    down({50, 50});
    move({60, 50});
    up({60, 50});
    down({50, 50});
    up({160, 50});
    // The first touch ends inside and gives 2 after its move. The second is lifted at 160, outside
    // the picture, and gives 3, with no 1 because it didn't move.
    EXPECT_EQ(phases, (std::vector{0, 1, 2, 0, 3}));
}

}  // namespace
