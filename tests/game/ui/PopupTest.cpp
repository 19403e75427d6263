/*
 * Opens, stacks, slides and closes views in a running game and checks which one lies in front,
 * which run and which are gone. Popups lie over what is open, while a full view takes the place of
 * the one before, which is remembered for the way back. Time goes by with pass, so animations and
 * waiting times take part in the checks. A Weak that turns false shows that a view was destroyed;
 * a Ref keeps a view usable after it has left.
 */
#include "game/app/SceneController.h"
#include "game/hud/UIComponent.h"
#include "game/lord/UserUpgradeView.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/hints/FlyHint.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A popup comes to rest here. DoorView's button sits at (320, 426), the middle of its 640 by 852,
// so a tap here meets the button of a resting popup.
constexpr Vec2 middle{320, 568};

/// A view with a button in its middle that closes it.
class DoorView : public PopupBaseView {
public:
    static DoorView* create() { return make<DoorView>(); }
    DoorView() {
        setContentSize({640, 852});
        auto* button = ControlButton::create();
        button->setContentSize({100, 60});
        button->setPosition(320, 426);
        button->addHandler(ControlEvent::TouchUpInside, this, [this](Object*, ControlEvent) {
            ++taps;
            closeSelf();
        });
        addChild(button);
    }

    // Static, so that the count outlives the views that are closed. It outlives a test as well,
    // hence the reset in the fixture.
    static inline int taps = 0;
};

struct PopupTest : RunningGame {
    PopupTest() {
        scenes().currentSceneId = SceneController::City;
        DoorView::taps = 0;
        posted.clear();
    }

    // Picks these five names out of the posted news, so that other news of the game cannot upset
    // the exact comparisons.
    Journal::Names takeNews() {
        return posted.take(
            {"popup_view_in", "popup_view_out", "scene_changed", "msg_main_scence_goback", "msg_main_scence_remove_tmpbuild"});
    }
};

TEST_F(PopupTest, PopupsGrowFromThePlayersFingerAndShrinkBack) {
    // The popup grows from the last touch, so the tap has to come before the view is added.
    tap({100, 200});
    auto* view = DoorView::create();
    int id = popups().addPopupView(view, true);
    EXPECT_EQ(front(), view);
    EXPECT_EQ(view->getPosition(), Vec2(100, 200));
    EXPECT_FALSE(view->isAniComplete());
    pass(0.2f);
    EXPECT_EQ(view->getPosition(), middle);
    EXPECT_EQ(view->getScale(), 1);
    EXPECT_TRUE(view->isAniComplete());

    // The controller forgets the id at once, yet the node lives on until it has shrunk. Weak lets
    // the test look at it without keeping it alive.
    Weak<PopupBaseView> remembered = view;
    tap(middle);
    EXPECT_EQ(popups().getPopupView(id), nullptr);
    EXPECT_LT(remembered->getScale(), 1);
    pass(0.2f);
    EXPECT_FALSE(remembered);
    EXPECT_THAT(takeNews(), ElementsAre("popup_view_in", "scene_changed", "popup_view_out", "msg_main_scence_goback",
                                        "msg_main_scence_remove_tmpbuild"));
}

TEST_F(PopupTest, APopupThatShrinksAwayHearsNoSecondTap) {
    tap(middle);
    popups().addPopupView(DoorView::create(), true);
    pass(0.4f);
    tap(middle);
    tap(middle);
    EXPECT_EQ(DoorView::taps, 1);
}

TEST_F(PopupTest, ATripleTapClosesOnePopup) {
    auto* below = DoorView::create();
    openPopup(below);
    openPopup(DoorView::create());
    auto& input = EventDispatcher::shared();
    input.touchDown(0, middle);
    // The press outlasts the 0.3 seconds that suffice further down. A pause counted from the touch
    // down would be over by the release, so it has to start when the popup closes.
    pass(0.5f);  // however long the player presses
    input.touchUp(0, middle);
    for (int taps = 0; taps < 2; ++taps) {
        pass(0.06f);
        tap(middle);
        ASSERT_EQ(front(), below);
    }
    pass(0.3f);  // he has seen it by now
    tap(middle);
    EXPECT_EQ(front(), nullptr);
}

TEST_F(PopupTest, ATapRightAfterAWheelDoesNothing) {
    tap(middle);
    openPopup(DoorView::create());
    auto* wheel = WaitInterface::showOverScreen();
    // The popup has been open for a second by the time the wheel goes, so the tap that is ignored
    // next is ignored because of the wheel and not because the popup is new.
    pass(1);
    wheel->remove();
    tap(middle);
    EXPECT_EQ(DoorView::taps, 0);
    pass(0.3f);
    tap(middle);
    EXPECT_EQ(DoorView::taps, 1);
}

TEST_F(PopupTest, AThumbThatIsTakenForTwoFingersTapsOnce) {
    int taps = 0;
    auto* view = DoorView::create();
    auto* picture = Node::create();
    picture->setContentSize({100, 60});
    view->addChild(picture);
    onTap(view, picture, [&] { ++taps; });
    openPopup(view);
    pass(0.3f);
    Vec2 place = middleOf(picture);
    auto& input = EventDispatcher::shared();
    for (int finger : {0, 1}) input.touchDown(finger, place);
    pass(0.1f);
    for (int finger : {0, 1}) input.touchUp(finger, place);
    pass(0.1f);
    EXPECT_EQ(taps, 1);
}

TEST_F(PopupTest, TheWayBackMayBeTappedForOneViewAfterTheOther) {
    logIn();
    for (int views = 0; views < 2; ++views) openFullView(DoorView::create());
    Vec2 wayBack = middleOf(hud().m_popupReturnBtn);
    for (int taps = 0; taps < 2; ++taps) {
        tap(wayBack);
        pass(0.15f);
    }
    EXPECT_EQ(front(), nullptr);
    // No view is left to go back from, and this tap follows 0.15 seconds after the last one that
    // counted. It must open nothing.
    tap(wayBack);
    EXPECT_EQ(front(), nullptr) << "the player's portrait took a tap that was meant for the way back";
}

TEST_F(PopupTest, AFullViewFillsTheWindowFromEitherEdge) {
    for (bool atTop : {true, false}) {
        auto* view = DoorView::create();
        view->setContentSize(engine::Director::shared().getWinSize());
        popups().addPopupInView(view, atTop);
        EXPECT_EQ(view->toWorld({0, 0}), engine::Vec2{}) << atTop;
    }
}

TEST_F(PopupTest, FullViewsTakeEachOthersPlaceUntilThePlayerGoesBack) {
    Weak<PopupBaseView> first = DoorView::create(), second = DoorView::create();
    int firstId = popups().addPopupInView(first);
    popups().addPopupInView(second);
    EXPECT_FALSE(first->isRunning());
    EXPECT_TRUE(second->isRunning());
    EXPECT_EQ(popups().getGoBackViewCount(), 1);

    int newId = popups().goBackPopupView();
    // A view that comes back gets a new id, so the id from its first opening no longer stands for
    // it.
    EXPECT_GT(newId, firstId);
    EXPECT_EQ(front(), first);
    EXPECT_TRUE(first->isRunning());
    pass(0.02f);
    EXPECT_FALSE(second);

    popups().addPopupView(DoorView::create());
    // A popup lies over the first view without replacing it, so nothing waits on the way back.
    // Going back closes the popup and then the first view, and -1 says both times that no earlier
    // view was brought in.
    EXPECT_EQ(popups().getGoBackViewCount(), 0);
    EXPECT_EQ(popups().goBackPopupView(), -1);
    EXPECT_EQ(front(), first);
    EXPECT_EQ(popups().goBackPopupView(), -1);
    EXPECT_EQ(front(), nullptr);
}

TEST_F(PopupTest, SlidingViewsComeBackWhereTheyWere) {
    Weak<PopupBaseView> first = DoorView::create(), second = DoorView::create();
    popups().addPopupInView(first);
    popups().addPopupInViewWithAnim(second);
    // The slide starts one window's width to the right, at x 640, and ends at 0. Until then a
    // further sliding view and the way back are both refused with -1, and the second view stays in
    // front.
    EXPECT_EQ(second->getPositionX(), 640);
    EXPECT_EQ(popups().addPopupInViewWithAnim(DoorView::create()), -1);
    EXPECT_EQ(popups().goBackPopupView(), -1);
    EXPECT_EQ(front(), second);
    pass(0.4f);
    EXPECT_EQ(second->getPositionX(), 0);
    EXPECT_FALSE(first->isRunning());

    popups().goBackPopupView();
    EXPECT_TRUE(first->isRunning());
    pass(0.3f);
    EXPECT_FALSE(second);
    EXPECT_EQ(first->getPositionX(), 0);
    EXPECT_EQ(front(), first);
    // The view is 852 high and hangs from the top at 1136, so its lower edge lies at 284 and its
    // button at 284 + 426 = 710, which is 568 + 142.
    tap(middle + Vec2{0, 142});  // full views hang from the window's upper edge
    EXPECT_FALSE(first);
    EXPECT_EQ(popups().getCurrViewCount() + popups().getGoBackViewCount(), 0);
}

TEST_F(PopupTest, ClosingAllInTheMiddleOfASlideLeavesTheGameUsable) {
    // The first round clears 0.05 seconds into the slide in, the second 0.05 seconds into a slide
    // back.
    for (bool back : {false, true}) {
        popups().addPopupInView(DoorView::create());
        popups().addPopupInViewWithAnim(DoorView::create());
        if (back) {
            pass(0.4f);
            popups().goBackPopupView();
        }
        pass(0.05f);
        popups().removeAllPopupView();
        EXPECT_EQ(popups().getCurrViewCount() + popups().getGoBackViewCount(), 0);
        EXPECT_THAT(scenes().getCurrentLayerByLevel(SceneController::FullViewLevel)->getChildren(), IsEmpty());
        pass(0.5f);

        popups().addPopupView(DoorView::create());
        tap(middle);
        EXPECT_EQ(popups().getCurrViewCount(), 0);
    }
    posted.clear();
    popups().removeAllPopupView();
    EXPECT_THAT(takeNews(), IsEmpty());
}

TEST_F(PopupTest, AViewThatOpensDuringTheSlideBackLeavesTheWayBackWhole) {
    Weak<PopupBaseView> first = DoorView::create();
    popups().addPopupInView(first);
    popups().addPopupInViewWithAnim(DoorView::create());
    pass(0.4f);
    popups().goBackPopupView();
    pass(0.05f);
    // This view opens while the one before is still sliding out. The outgoing view must not get
    // onto the way back: one step back leads to the first view, the next to nothing.
    popups().addPopupInView(DoorView::create());
    pass(0.3f);

    popups().goBackPopupView();
    pass(0.3f);
    ASSERT_EQ(front(), first);
    EXPECT_EQ(first->getPositionX(), 0);
    popups().goBackPopupView();
    EXPECT_EQ(popups().getCurrViewCount() + popups().getGoBackViewCount(), 0);
}

TEST_F(PopupTest, AViewWhoseErrandIsDoneGivesWayToTheOneBehindItAlsoBelowAPopup) {
    using Leave = void (*)(PopupBaseView*);
    for (Leave leave : {Leave(leaveView), Leave([](PopupBaseView* view) { view->goBack(); })}) {
        Weak<PopupBaseView> first = DoorView::create();
        // A Ref, because the view is told to leave a second time below, after it has left the
        // screen.
        Ref<PopupBaseView> second = DoorView::create();
        openFullView(first);
        openFullView(second);
        auto* popup = make<PopupBaseView>();
        openPopup(popup);
        leave(second);
        EXPECT_EQ(front(), popup);
        popup->closeSelf();
        ASSERT_EQ(front(), first);
        EXPECT_TRUE(first->isRunning());

        openFullView(DoorView::create());
        // The view has left the controller already, so this must neither close the view in front
        // nor take the first one off the way back.
        leave(second);  // at another late reply
        popups().goBackPopupView();
        ASSERT_EQ(front(), first);
        first->closeSelf();
        EXPECT_EQ(popups().getCurrViewCount() + popups().getGoBackViewCount(), 0);
    }
}

TEST_F(PopupTest, AViewWhoseErrandIsDoneWhileItSlidesInLeaves) {
    Weak<PopupBaseView> first = DoorView::create(), second = DoorView::create();
    openFullView(first);
    popups().addPopupInViewWithAnim(second);
    pass(0.05f);
    leaveView(second);
    pass(0.5f);
    EXPECT_FALSE(second);
    EXPECT_EQ(front(), first);
    EXPECT_EQ(first->getPositionX(), 0);
}

TEST_F(PopupTest, TheLayerBehindAPopupTakesTheTouches) {
    auto* below = DoorView::create();
    popups().addPopupInView(below);
    auto* popup = make<PopupBaseView>();
    int taps = 0;
    popup->setModelLayerTouchCallback([&](Touch*) { ++taps; });
    popups().addPopupView(popup);
    pass(0.5f);
    Vec2 button = middle + Vec2{0, 142};
    // The three touches give two taps, one on the button's place and one in the corner. The drag
    // of 31 units between them is none, and nothing reaches the button below.
    tap(button);
    touch(button, button + Vec2{0, 31});
    tap({1, 1});
    EXPECT_EQ(taps, 2);
    EXPECT_EQ(DoorView::taps, 0);

    popup->setVisible(false);
    tap(button);
    EXPECT_EQ(taps, 2);
    EXPECT_EQ(DoorView::taps, 1);
}

TEST_F(PopupTest, ATapBesideAViewClosesItOnceThePlayerCanHaveSeenIt) {
    for (float seconds : {0.1f, 0.6f}) {
        auto* view = DoorView::create();
        // The last child is DoorView's button, so a tap counts as beside the view when it misses
        // the button, such as the one at (1, 1).
        view->closeOnTapOutside(view->getChildren().back());
        openPopup(view);
        pass(seconds);
        tap({1, 1});
        EXPECT_EQ(front() == nullptr, seconds > 0.5f);
        popups().removeAllPopupView();
        pass(0.5f);
    }
}

TEST_F(PopupTest, WaitingViewsComeWhenNothingIsOpenAndLevelUpsFirst) {
    popups().pushPop(DoorView::create());
    popups().addPopupView(DoorView::create());
    auto* reward = DoorView::create();
    for (PopupBaseView* view :
         std::initializer_list<PopupBaseView*>{reward, UserUpgradeView::create(), UserUpgradeView::create()})
        popups().pushPop(view);
    // Closing the open view lets the waiting ones come. A level up goes first although the reward
    // was pushed before it, and the second level up is dropped, so two of the three are seen.
    tap(middle);
    pass(0.1f);
    ASSERT_TRUE(front<UserUpgradeView>());
    front()->closeSelf();
    pass(0.1f);
    EXPECT_EQ(front(), reward) << "one has told of all levels";
    pass(0.4f);
    tap(middle);
    EXPECT_EQ(front(), nullptr);
}

TEST_F(PopupTest, WhatWaitsComesAfterTheViewThatReplacesAllOthers) {
    popups().addPopupView(DoorView::create());
    auto* reward = DoorView::create();
    popups().pushPop(reward);
    forgetAllAndOpen<DoorView>();
    EXPECT_FALSE(reward->isRunning());
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    front()->closeSelf();
    pass(0.1f);
    EXPECT_EQ(front(), reward);
}

TEST_F(PopupTest, WhatAPopupLeadsToLiesInFrontAndTheWayBackLeadsToThePopup) {
    for (bool isAnyBelow : {true, false}) {
        Ref<PopupBaseView> below = DoorView::create(), lower = DoorView::create(), upper = DoorView::create();
        if (isAnyBelow) openFullView(below);
        openPopup(lower);
        openPopup(upper);
        auto* reward = DoorView::create();
        popups().pushPop(reward);
        // The two popups are put away while a full view covers them, which leaves one current
        // view. Two steps back, one for each full view, bring them up again in their old order,
        // followed by the view below them if there is one.
        openFromPopup<DoorView>();
        EXPECT_EQ(popups().getCurrViewCount(), 1);
        EXPECT_TRUE(front()->getInFlag());
        openFullView(DoorView::create());
        for (int views = 0; views < 2; ++views) popups().goBackPopupView();
        for (auto& view : {upper, lower, below}) {
            if (view == below && !isAnyBelow) continue;
            ASSERT_EQ(front(), view);
            EXPECT_TRUE(view->isRunning());
            view->closeSelf();
        }
        pass(0.1f);
        EXPECT_EQ(front(), reward);
        popups().removeAllPopupView();
    }
}

TEST_F(PopupTest, PopupsThatHaveLedToNothingStayWhereTheyLay) {
    Ref<PopupBaseView> before = DoorView::create(), below = DoorView::create(), popup = DoorView::create();
    openFullView(before);
    openFullView(below);
    openPopup(popup);
    // The function given to coverPopups opens nothing here, since openFullView gets null. The
    // popups must then be laid back as they were.
    coverPopups([] { openFullView(nullptr); });
    for (auto& view : {popup, below, before}) {
        ASSERT_EQ(front(), view);
        EXPECT_TRUE(view->isRunning());
        EXPECT_EQ(before->isRunning(), view == before);
        view->closeSelf();
    }
}

TEST_F(PopupTest, WhoseErrandIsDoneLeavesWithAllBelowItButForANoticeAbove) {
    openFullView(DoorView::create());
    Ref<PopupBaseView> errand = DoorView::create(), notice = DoorView::create();
    openFullView(errand);
    openPopup(notice);
    // Takes away the errand view and the full view that waits behind it. The notice lies above
    // them and stays until it is closed itself.
    EXPECT_TRUE(leaveAllViews(errand));
    ASSERT_EQ(front(), notice);
    EXPECT_TRUE(notice->isRunning());
    notice->closeSelf();
    EXPECT_EQ(popups().getCurrViewCount() + popups().getGoBackViewCount(), 0);
}

TEST_F(PopupTest, HintsComeOneByOneAndNoneTwice) {
    // A class declared inside a function cannot use the function's ordinary local variables, so
    // the list is static and has to be cleared first.
    static std::vector<std::string> shown;
    struct Hint : FlyHint {
        explicit Hint(const char* words) { text = words; }
        void show() override { shown.push_back(text); }
    };
    shown.clear();
    EXPECT_TRUE(popups().addPopFlyHint(make<Hint>("Harvest is in")));
    EXPECT_TRUE(popups().addPopFlyHint(make<Hint>("Soldiers are ready")));
    EXPECT_FALSE(popups().addPopFlyHint(make<Hint>("Harvest is in")));
    EXPECT_THAT(shown, ElementsAre("Harvest is in"));
    for (int i = 0; i < 3; ++i) popups().removePopFlyHint();
    EXPECT_THAT(shown, ElementsAre("Harvest is in", "Soldiers are ready"));
}

}  // namespace
