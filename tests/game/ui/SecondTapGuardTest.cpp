/*
 * Plays series of taps on real buttons and lists, and counts which of them get through as orders.
 * A quick second tap at one place is to be swallowed, while steady tapping, or a tap on another
 * button that was already in sight, is to be heard. Time is counted in frames, so the gaps between
 * taps are exact. The fixture calls popups() first, because the listening starts there, and the
 * tests leave 60 quiet frames wherever a series must not be affected by the one before.
 */
#include "engine/widgets/ControlButton.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupViewController.h"
#include "tests/engine/widgets/WidgetTest.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::AllOf;
using testing::Ge;
using testing::Le;

namespace {

struct SecondTapGuardTest : WidgetTest {
    SecondTapGuardTest() {
        popups();    // begins to listen
        frames(60);  // the last test's taps are long past
    }

    // Holds for length - 1 frames between landing and lifting. The series below add period -
    // length - 1 frames, so a period of 10 with a length of 4 waits 3 + 5 frames, and down() and
    // up() account for the other two.
    static void press(Vec2 place, int length) {
        down(place);
        frames(length - 1);
        up(place);
    }

    struct Button : ControlButton {
        int orders = 0;
    };
    Button* addButton(Vec2 place, Size size) {
        auto* button = make<Button>();
        button->setContentSize(size);
        button->setPosition(place);
        button->addHandler(ControlEvent::TouchUpInside, nullptr, [=](Object*, ControlEvent) { ++button->orders; });
        scene->addChild(button);
        return button;
    }
};

TEST_F(SecondTapGuardTest, AHabitGivesOneOrderAndAnHonestSeriesMany) {
    struct Series {
        const char* name;
        int taps;
        int period;   // in frames, from one landing to the next
        int length;   // of each press
        float aside;  // how far every other tap misses the place of the first
        int least, most;
    };
    // At 60 frames a second, a period of 10 means six taps a second. Ten taps with a period of 15
    // give 5 orders, so every other one counts; with a period of 30 all ten do. Places 60 apart
    // are still taken for one, places 90 apart for two.
    const Series series[] = {
        {"double", 2, 10, 4, 0, 1, 1},
        {"triple", 3, 10, 4, 0, 1, 1},
        {"triple, two fingers' breadths wide", 3, 10, 4, 60, 1, 1},
        {"slow double", 2, 20, 6, 0, 1, 1},
        {"six a second", 10, 10, 4, 0, 3, 4},
        {"four a second", 10, 15, 4, 0, 5, 5},
        {"four a second with a heavy thumb", 10, 15, 7, 0, 5, 5},
        {"3.3 a second", 10, 18, 5, 60, 5, 5},
        {"two a second", 10, 30, 5, 0, 10, 10},
        {"two places in turn", 4, 12, 4, 90, 4, 4},
    };
    auto* button = addButton({320, 500}, {300, 60});
    for (auto& [name, taps, period, length, aside, least, most] : series) {
        button->orders = 0;
        for (int tap = 0; tap < taps; ++tap) {
            press({250 + (tap % 2 ? aside : 0), 500}, length);
            frames(period - length - 1);
        }
        EXPECT_THAT(button->orders, AllOf(Ge(least), Le(most))) << name;
        frames(60);
    }
}

TEST_F(SecondTapGuardTest, AnotherButtonIsHeardAtOnceIfThePlayerHasSeenItThere) {
    // The buttons are 60 wide and their centres 65 apart, which leaves a gap of 5 between them.
    // The point below is 40 under the centre of buy and so outside it.
    constexpr Vec2 left{280, 500}, right{345, 500}, below{345, 460}, away{345, 800};
    auto *plus = addButton(left, {60, 60}), *buy = addButton(right, {60, 60});
    // Only the count of buy starts anew here. The count of plus runs on, so it has to be checked
    // before the next call taps plus again.
    auto tapBoth = [&](Vec2 first, Vec2 second) {
        frames(60);
        buy->orders = 0;
        press(first, 4);
        frames(6);
        press(second, 4);
        return buy->orders;
    };
    EXPECT_EQ(tapBoth(left, right), 1);
    frames(6);
    press(left, 4);
    EXPECT_EQ(plus->orders, 1) << "the thumb of a triple tap goes to and fro";
    EXPECT_EQ(tapBoth(below, right), 1) << "the first tap has missed it";
    // These points are just 15 apart, on either side of the gap, so the second tap is taken for
    // part of a double tap although it lands on another button.
    EXPECT_EQ(tapBoth(left + Vec2{25, 0}, right - Vec2{25, 0}), 0) << "a double tap between the two";

    // The first tap itself brings buy to the place where the second one lands, so the player
    // cannot have meant it.
    plus->addHandler(ControlEvent::TouchUpInside, nullptr, [=](Object*, ControlEvent) { buy->setPosition(right); });
    buy->setPosition(away);
    EXPECT_EQ(tapBoth(left, right), 0) << "it has moved under the thumb";
    // By now buy stands at the right place, so this time only its visibility changes between the
    // taps.
    buy->setVisible(false);
    plus->addHandler(ControlEvent::TouchUpInside, nullptr, [=](Object*, ControlEvent) { buy->setVisible(true); });
    EXPECT_EQ(tapBoth(left, right), 0) << "it has come up there";
}

TEST_F(SecondTapGuardTest, ARowIsTappedRightAfterTheTapThatStopsItsList) {
    struct Row : ListRow {
        Row() { setContentSize({400, 100}); }
        void setData(int) {}
    };
    auto* place = Node::create();
    place->setContentSize({400, 500});
    scene->addChild(place);
    auto* list = ListView::create(place);
    list->show<Row>(std::views::iota(0, 100));
    int taps = 0;
    list->onRowTap([&](int) { ++taps; });

    down({200, 100});
    // Five moves of 30 without a pause before the finger lifts leave the list rolling, so the next
    // press finds it in motion.
    for (float y = 130; y <= 250; y += 30) move({200, y});
    up({200, 250});
    frames(10);
    press({200, 200}, 4);
    EXPECT_EQ(taps, 0) << "it only stops the list";
    frames(6);
    press({200, 200}, 4);
    EXPECT_EQ(taps, 1);
    frames(6);
    press({200, 200}, 4);
    EXPECT_EQ(taps, 1) << "a double tap on the row";
}

}  // namespace
