/*
 * Drives scroll views and page views with simulated fingers, frame by frame, and checks where the
 * content comes to rest. Most expectations are content offsets: with content of 1000 in a view of
 * 200 they run from -800, which shows the top, to 0, which shows the bottom. The helpers of
 * WidgetTest send a touch and then step the director, so the number of frames decides whether a
 * glide, a bounce or a page turn is still under way. Further cases nest buttons and other views
 * inside to see who gets the finger.
 */
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/PageView.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace engine;

namespace {

/// A view of 200 by 200 at the lower left, onto content 1000 high that shows its top.
class ScrollViewTest : public WidgetTest {
protected:
    // The container size must be set before the offset, because the least offset comes from it:
    // 200 - 1000 = -800.
    ScrollViewTest() {
        scene->addChild(view);
        view->setDirection(ScrollDirection::Vertical);
        view->setContainerSize({200, 1000});
        view->setContentOffset(view->minContainerOffset());
    }
    float offset() const { return view->getContentOffset().y; }

    ScrollView* view = ScrollView::create({200, 200});
};

TEST_F(ScrollViewTest, FollowsTheFingerAndStaysWhereItIsLeft) {
    EXPECT_EQ(offset(), -800);
    drag({100, 50}, {100, 150});
    frames(60);
    // The finger goes up by 100, of which 15 are used up before the content follows: -800 + 85 =
    // -715.
    EXPECT_NEAR(offset(), -715, 0.1);  // the finger's first steps only show that it drags
    EXPECT_EQ(view->getContentOffset().x, 0);
}

TEST_F(ScrollViewTest, GlidesOnAfterAFlickAndStopsUnderTheNextFinger) {
    down({100, 20});
    for (float y = 40; y <= 140; y += 20) move({100, y});
    // Lifting right after the last move keeps the speed, whereas `drag` waits 20 frames first and
    // so ends without a glide.
    up({100, 140});
    float lifted = offset();
    frames(10);
    EXPECT_GT(offset(), lifted + 50);
    down({100, 100});
    float caught = offset();
    frames(10);
    EXPECT_EQ(offset(), caught);
}

TEST_F(ScrollViewTest, IsPulledBeyondItsEndAndComesBack) {
    dragAndHold({100, 180}, {100, 80});
    EXPECT_TRUE(view->isDragging());
    // The content gives way by more than 30 but less than the 100 that the finger went.
    EXPECT_LT(offset(), -830);
    EXPECT_GT(offset(), -900);
    up({100, 80});
    EXPECT_FALSE(view->isDragging());
    frames(60);
    EXPECT_EQ(offset(), -800);

    view->setBounceable(false);
    dragAndHold({100, 180}, {100, 80});
    EXPECT_EQ(offset(), -800);
    up({100, 80});
}

TEST_F(ScrollViewTest, HoldsAnOffsetBeyondItsEndOnceItNoLongerBounces) {
    // An offset of 60 lies beyond the upper end, which is 0. With bouncing off nothing pulls it
    // back.
    view->setContentOffset({0, 60});
    view->setBounceable(false);
    frames(60);
    EXPECT_EQ(offset(), 60);
}

TEST_F(ScrollViewTest, SmallContentRestsAtTheTop) {
    view->setContainerSize({200, 50});
    view->setContentOffset(view->minContainerOffset());
    // Content smaller than the view has a positive least offset: 200 - 50 = 150 puts its top edge
    // at the top of the view.
    EXPECT_EQ(offset(), 150);
    drag({100, 20}, {100, 120});
    frames(60);
    EXPECT_EQ(offset(), 150);
}

TEST_F(ScrollViewTest, MovesToAnOffsetInTheGivenTime) {
    view->setContentOffsetInDuration({0, -300}, 0.5f);
    frames(15);
    EXPECT_GT(offset(), -800);
    EXPECT_LT(offset(), -300);
    frames(16);
    // After 31 frames the offset must be exactly the target, not just close to it.
    EXPECT_EQ(offset(), -300);
}

TEST_F(ScrollViewTest, ItsOwnerMayClampWithinTheHook) {
    struct Clamp : Object, ScrollViewDelegate {
        void scrollViewDidScroll(ScrollView* view) override {
            // Setting the offset makes the condition false, so a further call of the hook from
            // within would end there.
            if (view->getContentOffset().y < view->minContainerOffset().y) view->setContentOffset(view->minContainerOffset());
        }
    };
    {
        Ref<Clamp> owner = make<Clamp>();
        view->setDelegate(owner);
        dragAndHold({100, 180}, {100, 80});
        EXPECT_EQ(offset(), -800);
        up({100, 80});
    }
    // Leaving the block gives up the reference, and this lets go of what is held until the end of
    // the frame. The view must not keep its delegate alive.
    releaseFrameObjects();
    dragAndHold({100, 180}, {100, 80});  // the owner is gone, and nobody asks it
    EXPECT_LT(offset(), -800);
}

TEST_F(ScrollViewTest, AButtonInsideIsPressedByATapAndScrolledByADrag) {
    std::vector<ControlEvent> events;
    auto* button = ControlButton::create();
    button->setContentSize({100, 60});
    button->setPosition(100, 900);  // its middle stands at 100, 100
    for (auto event :
         {ControlEvent::TouchDown, ControlEvent::TouchUpInside, ControlEvent::TouchUpOutside, ControlEvent::TouchCancel})
        button->addHandler(event, nullptr, [&](Object*, ControlEvent event) { events.push_back(event); });
    view->addChild(button);

    tap({100, 100});
    EXPECT_EQ(events, (std::vector{ControlEvent::TouchDown, ControlEvent::TouchUpInside}));
    events.clear();
    drag({100, 100}, {100, 160});
    // Once the view takes the finger over, the button hears a cancel and neither kind of release.
    EXPECT_EQ(events, (std::vector{ControlEvent::TouchDown, ControlEvent::TouchCancel}));
    EXPECT_FALSE(button->isHighlighted());
    frames(60);
    EXPECT_NEAR(offset(), -755, 0.1);

    events.clear();
    view->setContentOffset({0, -680});  // the middle stands at 220 now, above the view
    // The button now reaches from 190 to 250, but the view ends at 200. A tap at 195 hits both,
    // and one at 205 hits just the part that is cut off, so no events are added.
    tap({100, 195});
    EXPECT_EQ(events.size(), 2u);
    tap({100, 205});
    EXPECT_EQ(events.size(), 2u);
}

TEST_F(ScrollViewTest, ThePlayerDragsTheInnerOrTheOuterViewByTheWayOfTheFinger) {
    auto* pages = PageView::create({200, 100});
    pages->addPage(Node::create());
    pages->addPage(Node::create());
    pages->setPosition(0, 850);  // from 50 to 150 in the window
    view->addChild(pages);

    // Mostly sideways, 100 against 10, so the pages turn and the outer list stays.
    drag({150, 100}, {50, 110});
    frames(60);
    EXPECT_EQ(pages->getCurrentPage(), 1);
    EXPECT_EQ(offset(), -800);
    // Mostly upwards, 70 against 10, so the list scrolls by 70 - 15 = 55 and the page stays.
    drag({100, 70}, {110, 140});
    frames(60);
    EXPECT_EQ(pages->getCurrentPage(), 1);
    EXPECT_NEAR(offset(), -745, 0.1);
}

TEST_F(ScrollViewTest, AFingerThatStopsItPressesNothingAndMayDragEitherView) {
    int presses = 0;
    auto* button = ControlButton::create();
    // The button fills the whole inner content, so every touch here lands on it, and a press that
    // should not happen would be counted.
    button->setContentSize({400, 1000});
    button->setPosition(200, 500);
    button->addHandler(ControlEvent::TouchUpInside, nullptr, [&](Object*, ControlEvent) { ++presses; });
    auto* inner = ScrollView::create({200, 1000});
    inner->setDirection(ScrollDirection::Horizontal);
    inner->setContainerSize({400, 1000});
    inner->addChild(button);
    view->addChild(inner);
    auto flick = [&] {
        // Starting from the top each time leaves the list room to glide.
        view->setContentOffset(view->minContainerOffset());
        down({100, 20});
        for (float y = 40; y <= 140; y += 20) move({100, y});
        up({100, 140});
    };

    flick();
    // The first tap just stops the glide. The second finds the list at rest and presses.
    tap({100, 100});
    float caught = offset();
    frames(10);
    EXPECT_EQ(offset(), caught);
    EXPECT_EQ(presses, 0);
    tap({100, 100});
    EXPECT_EQ(presses, 1);

    flick();
    drag({150, 100}, {50, 100});
    EXPECT_NEAR(inner->getContentOffset().x, -85, 0.1);
    flick();
    caught = offset();
    drag({100, 50}, {100, 150});
    EXPECT_GT(offset(), caught + 80);
    EXPECT_EQ(presses, 1);
}

TEST_F(ScrollViewTest, ForgetsAFingerThatItLostOutsideTheScene) {
    dragAndHold({100, 50}, {100, 150});
    // Detaching ends the scene's hold on the view, so this reference keeps it alive until it is
    // added again.
    Ref<ScrollView> kept = view;
    view->detachFromParent();
    up({100, 150});
    scene->addChild(view);
    EXPECT_FALSE(view->isDragging());
}

class PageViewTest : public WidgetTest {
protected:
    PageViewTest() {
        for (int i = 0; i < 3; ++i) view->addPage(Node::create());
        view->setPageHandler([this](PageView*, int page) { turned.push_back(page); });
        scene->addChild(view);
    }
    PageView* view = PageView::create({200, 200});
    std::vector<int> turned;
};

TEST_F(PageViewTest, SnapsToTheNextPageOrBack) {
    struct Case {
        ScrollDirection direction;
        Vec2 from, to;
        int page;
    };
    const Case cases[] = {
        {ScrollDirection::Horizontal, {180, 100}, {80, 100}, 1},   // far enough
        {ScrollDirection::Horizontal, {180, 100}, {140, 100}, 0},  // not far enough
        {ScrollDirection::Horizontal, {20, 100}, {180, 100}, 0},   // there is none before the first
        {ScrollDirection::Vertical, {100, 20}, {100, 120}, 1},    {ScrollDirection::Vertical, {100, 120}, {100, 20}, 0},
    };
    for (auto& [direction, from, to, page] : cases) {
        view->setDirection(direction);
        // Each case starts from the first page, whatever the one before has left.
        view->setCurrentPage(0);
        drag(from, to);
        frames(60);
        EXPECT_EQ(view->getCurrentPage(), page);
        // The view stands at the window's origin, so the lower left corner of the page shown must
        // lie there too.
        Vec2 place = view->getPage(page)->toWorld({});
        EXPECT_NEAR(place.length(), 0, 0.01);
    }
}

TEST_F(PageViewTest, TellsOfEachTurnOnceItIsDone) {
    view->setCurrentPage(2, true);
    frames(5);
    EXPECT_TRUE(turned.empty());
    frames(20);
    view->setCurrentPage(0);
    view->setCurrentPage(0);
    // Neither asking for the current page again nor for one before the first counts as a turn.
    view->setCurrentPage(-1, true);
    frames(30);
    EXPECT_EQ(turned, (std::vector{2, 0}));
}

}  // namespace
