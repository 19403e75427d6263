/*
 * Drives a VqViewport with simulated touches, frame by frame, and checks where the map ends up and
 * what the delegate hears. Each touch goes through the shared EventDispatcher and is followed by
 * one Director step, so a row of moves becomes a speed in units a frame. The viewport moves and
 * scales the map, while the listener turns its calls into short texts that the tests compare in
 * order. Director and dispatcher are shared between tests, so the fixture sets the window size,
 * runs its own scene and lets time pass before each test, and puts an empty scene in its place
 * afterwards.
 */
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/viewport/VqViewport.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

namespace {

struct TouchNotes : ITouchDelegate {
    void onSingleTouchEnd(Vec2 place) override { note("tap {:.0f} {:.0f}", place.x, place.y); }
    // The comma drops what note() returns and answers true, so the viewport hears that the scroll
    // is accepted.
    bool onBeginScroll(Vec2) override { return note("scroll"), true; }
    void onEndScroll(Vec2) override { note("scrolled"); }
    void onBeginZoom(Vec2, Vec2) override { note("zoom"); }
    void onEndZoom(float scale) override { note("zoomed {:.2f}", scale); }
    void autoMoveEnd() override { note("rest"); }

    template <class... Arguments>
    void note(fmt::format_string<Arguments...> format, Arguments&&... arguments) {
        events.push_back(fmt::format(format, std::forward<Arguments>(arguments)...));
    }
    // Hands over the notes and leaves the list empty, so a later check sees only what came after
    // this call.
    std::vector<std::string> take() { return std::exchange(events, {}); }
    std::vector<std::string> events;
};

/// A map of 4000 by 4000 in a window of 640 by 960.
class ViewportTest : public testing::Test {
protected:
    ViewportTest() {
        Director::shared().setWinSize({640, 960});
        scene->addChild(map);
        scene->addChild(viewport);
        // The window now shows the map from 1000 to 1640 across and from 1000 to 1960 upwards, far
        // enough from the edges that short drags are not cut off.
        map->setPosition(-1000, -1000);
        viewport->setViewPortTarget(map);
        viewport->setTouchDelegate(&listener);
        viewport->setSceneSize(4000, 4000);
        viewport->setWorldBound({0, 0, 4000, 4000});
        viewport->setZoomLimitationMin(0.5f);
        viewport->setZoomLimitationMax(2);
        Director::shared().runScene(scene);
        popups();  // keeps second taps away
        pass(60);  // the last test's taps are long past
    }
    // The viewport holds a bare pointer to the listener, which is declared last and so destroyed
    // first. Replacing the scene here, while all members still live, takes the viewport out of the
    // running scene before that.
    ~ViewportTest() override {
        Director::shared().runScene(Scene::create());
        Director::shared().step();
    }

    void down(int finger, Vec2 place) {
        act([&] { EventDispatcher::shared().touchDown(finger, place); });
    }
    void move(int finger, Vec2 place) {
        act([&] { EventDispatcher::shared().touchMove(finger, place); });
    }
    void up(int finger, Vec2 place) {
        act([&] { EventDispatcher::shared().touchUp(finger, place); });
    }
    // Touches made within one call share a frame; those made by separate calls are a frame apart.
    // Tests of speed and of several fingers depend on this difference.
    void act(const std::function<void()>& touches) {
        touches();
        Director::shared().step();
    }
    void pass(int frames) {
        while (frames-- > 0) Director::shared().step();
    }
    /// From the window's middle, `step` a frame.
    Vec2 drag(Vec2 step, int frames) {
        // The finger is still down on return, and the caller gets its last place to lift it there.
        // The first step only starts the scroll, so the map follows for one step less: 5 steps of
        // 20 move it by 80.
        Vec2 place{320, 480};
        down(0, place);
        while (frames-- > 0) move(0, place += step);
        return place;
    }
    // The distances are in window units and their ratio is the zoom: from 100 to 150 the fingers
    // stand at 270 and 370, then the second goes to 420, which makes 1.5. Both stay down.
    void pinch(float from, float to) {
        down(0, {320 - from / 2, 480});
        down(1, {320 + from / 2, 480});
        move(1, {320 - from / 2 + to, 480});
    }

    Ref<Scene> scene = Scene::create();
    Ref<Node> map = Node::create();
    Ref<VqViewport> viewport = VqViewport::create();
    TouchNotes listener;
};

TEST_F(ViewportTest, FollowsTheFingerThenRollsToRest) {
    Vec2 lifted = drag({20, -10}, 10);
    EXPECT_EQ(map->getPosition(), (Vec2{-1000 + 180, -1000 - 90})) << "from where the finger began to drag";
    up(0, lifted);
    float last = map->getPositionX();
    // Lifting the finger has already stepped one frame, so the first 20 units are part of `last`
    // and are subtracted below. The sum is 19.5 / 0.03 = 650, which leaves about 630 to go and
    // ends short of the map's edge.
    pass(200);
    // Speeds of 20, 20 * 0.97 and so on, down to half a unit a frame.
    EXPECT_NEAR(map->getPositionX(), last - 20 + (20 - 0.5f) / 0.03f, 25);
    EXPECT_THAT(listener.take(), ElementsAre("scroll", "scrolled", "rest"));

    // Once "rest" has been heard the map must not creep on, so the position has to stay exactly
    // equal.
    float rolled = map->getPositionX();
    pass(10);
    EXPECT_EQ(map->getPositionX(), rolled);
}

TEST_F(ViewportTest, DoesNotRollWhenTheFingerRestedOrInertiaIsOff) {
    Vec2 lifted = drag({20, 0}, 5);
    // The finger rests for six frames before it lifts, which must wipe out the speed of the drag.
    // Only the 80 units of the drag itself remain.
    pass(6);
    up(0, lifted);
    pass(5);
    EXPECT_EQ(map->getPositionX(), -1000 + 80);

    viewport->setInertia(false);
    lifted = drag({20, 0}, 5);
    up(0, lifted);
    pass(5);
    EXPECT_EQ(map->getPositionX(), -1000 + 160);
}

TEST_F(ViewportTest, RollsNoFasterThanAllowedAndStopsUnderAFinger) {
    // The drag runs at 50 a frame, ten times the limit, so two frames of rolling may add 10 units
    // at most.
    viewport->setMaxFlingSpeed(5, 0);
    up(0, drag({50, 0}, 4));
    float start = map->getPositionX();
    pass(2);
    EXPECT_LE(map->getPositionX(), start + 10);
    // This touch only catches the rolling map. Its release is therefore reported as the end of the
    // scroll, and the touch after it is the first that counts as a tap.
    down(0, {100, 100});
    start = map->getPositionX();
    pass(5);
    EXPECT_EQ(map->getPositionX(), start);
    listener.take();
    up(0, {100, 100});
    EXPECT_THAT(listener.take(), ElementsAre("scrolled")) << "no tap";
    down(0, {100, 100});
    up(0, {100, 100});
    EXPECT_THAT(listener.take(), ElementsAre(StartsWith("tap")));
}

TEST_F(ViewportTest, RestsAtItsEdgeAndCanBeTappedThere) {
    // Four steps of 20 would carry the map from -60 to 20, but the edge holds it at 0. With no
    // room to roll it must come to rest within a few frames, or the next touch would be spent on
    // stopping it.
    map->setPosition(-60, -1000);
    up(0, drag({20, 0}, 5));
    pass(2);
    EXPECT_THAT(listener.take(), ElementsAre("scroll", "scrolled", "rest"));
    down(0, {100, 100});
    up(0, {100, 100});
    EXPECT_THAT(listener.take(), ElementsAre(StartsWith("tap")));
}

TEST_F(ViewportTest, HearsATapRightAfterAShortDrag) {
    Vec2 lifted = drag({10, 0}, 2);
    pass(6);
    up(0, lifted);
    pass(2);
    listener.take();
    down(0, lifted);
    up(0, lifted);
    EXPECT_THAT(listener.take(), ElementsAre(StartsWith("tap")));
}

TEST_F(ViewportTest, TakesAFingerThatStaysForATap) {
    down(0, {320, 480});
    // About 12 units of wandering still count as staying. The tap is told in map units: 330 + 1000
    // and 474 + 1000 at scale 1.
    move(0, {330, 474});
    up(0, {330, 474});
    EXPECT_EQ(map->getPosition(), (Vec2{-1000, -1000}));
    EXPECT_THAT(listener.take(), ElementsAre("tap 1330 1474"));
}

TEST_F(ViewportTest, ZoomsAboutThePlaceBetweenTheFingers) {
    // The place on the map under the starting middle, 1320 by 1480, must stay at 320 by 480,
    // although the middle between the fingers moves to 345.
    Vec2 middle = map->toNode({320, 480});
    pinch(100, 150);  // one finger rests, as thumbs do
    EXPECT_FLOAT_EQ(map->getScale(), 1.5f);
    EXPECT_NEAR(map->toWorld(middle).distance({320, 480}), 0, 0.01);
    // The fingers are now 370 apart, which would be 3.7 times the starting 100, so the upper limit
    // of 2 applies.
    move(1, {640, 480});
    EXPECT_FLOAT_EQ(map->getScale(), 2) << "the largest allowed";

    up(1, {640, 480});
    move(0, {100, 100});
    EXPECT_THAT(listener.take(), ElementsAre("zoom")) << "it goes on while a finger is down, and the finger does not drag";
    // The zoom ends with the last finger. The scale reported is already the one that the map will
    // spring back to, 1.6, not the 2 it has at this moment.
    up(0, {100, 100});
    EXPECT_THAT(listener.take(), ElementsAre("zoomed 1.60"));
}

TEST_F(ViewportTest, SpringsBackFromTheLimits) {
    struct Case {
        float zoomTo;
        bool bounces;
        float settled;
    };
    // With limits of 0.5 and 2 a released map settles between 0.6 and 1.6. It stays beyond that
    // only when bouncing is off, as in the second case.
    for (auto& [zoomTo, bounces, settled] :
         {Case{1.9f, true, 1.6f}, {1.9f, false, 1.9f}, {0.5f, true, 0.6f}, {1.2f, true, 1.2f}}) {
        SCOPED_TRACE(fmt::format("to {}, bounces: {}", zoomTo, bounces));
        viewport->setBounce(bounces);
        map->setScale(1);
        pinch(200, 200 * zoomTo);
        up(0, {});
        up(1, {});
        // Lifting the last finger has stepped one frame already, so this is frame 58 of the spring
        // and the check after it is frame 60. At 58 a map that has to spring must still be on its
        // way, and one that need not must already be at its final scale.
        pass(57);
        EXPECT_EQ(map->getScale() == settled, zoomTo == settled);
        pass(2);
        EXPECT_FLOAT_EQ(map->getScale(), settled);
    }
}

TEST_F(ViewportTest, SpringsBackOnceAFingerThatStoppedItLifts) {
    // A step of zero gives a finger that is held still for five moves; the other case drags. Both
    // must halt the spring for as long as the finger is down and let it go on afterwards.
    for (Vec2 step : {Vec2{}, Vec2{20, 0}}) {
        SCOPED_TRACE(step == Vec2{} ? "a tap" : "a drag");
        pinch(200, 380);
        up(0, {});
        up(1, {});
        pass(5);
        Vec2 lifted = drag(step, 5);
        float held = map->getScale();
        pass(5);
        EXPECT_EQ(map->getScale(), held);
        up(0, lifted);
        pass(200);
        EXPECT_FLOAT_EQ(map->getScale(), 1.6f);
        map->setScale(1);
    }
}

TEST_F(ViewportTest, SpringsBackAboutThePlaceThatCodeHasJumpedTo) {
    // The fingers meet around 150 by 700, well away from the window's middle. A spring that still
    // turned about that old place after the jump would shift the middle and be noticed.
    down(0, {100, 700});
    down(1, {200, 700});
    move(1, {320, 700});
    up(0, {});
    up(1, {});
    pass(5);
    viewport->unscheduleAll();
    map->setPosition(-2000, -2000);
    Vec2 middle = viewport->getCurrentCenterGridPoint();
    pass(60);
    EXPECT_FLOAT_EQ(map->getScale(), 1.6f);
    EXPECT_LT(viewport->getCurrentCenterGridPoint().distance(middle), 1);
}

TEST_F(ViewportTest, BearsBothFingersOnOnePoint) {
    down(0, {320, 480});
    down(1, {320, 480});
    // The fingers are no distance apart, which cannot serve as a base for a ratio. The first real
    // distance, 40, becomes the base instead, so 60 then gives 60 / 40 = 1.5.
    move(1, {320, 480});
    move(1, {360, 480});
    EXPECT_FLOAT_EQ(map->getScale(), 1) << "no jump when the fingers part";
    move(1, {380, 480});
    EXPECT_FLOAT_EQ(map->getScale(), 1.5f);
}

TEST_F(ViewportTest, ForgetsFingersThatWereTakenAway) {
    drag({20, 0}, 5);
    // Cancelled touches have to end the scroll just as lifting does, so that the next finger can
    // start a drag of its own.
    act([] { EventDispatcher::shared().cancelTouches(); });
    pass(5);
    EXPECT_THAT(listener.take(), ElementsAre("scroll", "scrolled", "rest"));
    float before = map->getPositionX();
    up(0, drag({20, 0}, 5));
    EXPECT_GE(map->getPositionX(), before + 80);
}

TEST_F(ViewportTest, TakesHoldAnewWhenCodeMovesTheMapUnderFingers) {
    for (bool zooms : {false, true}) {
        SCOPED_TRACE(zooms ? "two fingers" : "one finger");
        if (zooms) pinch(100, 150);
        else drag({20, 0}, 5);
        // The map jumps while the fingers are still down. The next moves must be measured from the
        // new position; measured from the old one they would throw the map back by about a
        // thousand units.
        viewport->unscheduleAll();
        map->setPosition(-2000, -2000);
        Vec2 middle = viewport->getCurrentCenterGridPoint();
        for (float x : {430, 440}) move(zooms ? 1 : 0, {x, 480});
        EXPECT_LT(viewport->getCurrentCenterGridPoint().distance(middle), 30) << "no jump back";
        up(0, {});
        up(1, {});
    }
}

TEST_F(ViewportTest, ForgetsFingersThatWereLiftedWhileAnotherViewCoveredIt) {
    pinch(100, 100);
    // The viewport is out of the scene while both fingers lift, so it does not hear of it. Back in
    // the scene, the new finger must count as the only one and drag, not zoom.
    viewport->detachFromParent();
    up(0, {});
    up(1, {});
    scene->addChild(viewport);
    drag({20, 0}, 5);
    EXPECT_EQ(map->getPositionX(), -1000 + 80);
}

TEST_F(ViewportTest, TakesSeveralFingersForNoTap) {
    for (bool zoomable : {false, true}) {
        viewport->setZoomable(zoomable);
        down(0, {320, 480});
        act([&] {
            EventDispatcher::shared().touchDown(1, {400, 480});
            if (zoomable) EventDispatcher::shared().touchDown(2, {480, 480});
        });
        act([&] {
            for (int finger : {0, 1, 2}) EventDispatcher::shared().touchUp(finger, {320, 480});
        });
        EXPECT_THAT(listener.take(), Not(Contains(StartsWith("tap"))));
    }
}

TEST_F(ViewportTest, KeepsTheMapInTheWindow) {
    struct Case {
        Vec2 start, step, expected;
    };
    // Seven steps of 40 would pass the edges. The map stops at 0 on one side and at window less
    // map on the other: 640 - 4000 = -3360 and 960 - 4000 = -3040.
    for (auto& [start, step, expected] : {Case{{-50, -50}, {40, 40}, {0, 0}}, {{-3300, -3000}, {-40, -40}, {-3360, -3040}}}) {
        map->setPosition(start);
        drag(step, 8);
        EXPECT_EQ(map->getPosition(), expected);
        up(0, {});
    }
    // The map is now 400 wide in a window of 640, so there is no range to scroll in and it is put
    // at 0 by 0.
    map->setScale(0.1f);
    for (int i = 0; i < 2; ++i) {
        drag({20, 0}, 3);
        EXPECT_EQ(map->getPosition(), Vec2()) << "a map smaller than the window stands still";
        up(0, {});
    }
}

TEST_F(ViewportTest, KeepsTheMiddleOfTheWindowOnADiamond) {
    viewport->setDiamondBounds(true);
    viewport->setWorldBound({0, 0, 4000, 2000});
    struct Case {
        Vec2 wanted, reached;  // places of the map in the window's middle
    };
    // The diamond has its middle at 2000 by 1000 and reaches 2000 sideways and 1000 up and down.
    // At x = 1000 half of the width is used, which leaves half of the height: 1900 comes back to
    // 1500.
    for (auto& [wanted, reached] : {Case{{2000, 1000}, {2000, 1000}},
                                    {{0, 1000}, {0, 1000}},
                                    {{1000, 1900}, {1000, 1500}},
                                    {{3000, 100}, {3000, 500}},
                                    {{-500, 1000}, {0, 1000}}}) {
        viewport->centOnPoint(wanted, false);
        EXPECT_EQ(viewport->getCurrentCenterGridPoint(), reached) << wanted.x << " " << wanted.y;
    }
}

TEST_F(ViewportTest, ScrollsFromCodeWithinTheScene) {
    struct Case {
        Vec2 wanted, reached;
    };
    // The order of the cases matters. An x of 10 lies beyond the left edge and leaves x where the
    // case before put it, at -500, while -9000 is brought to the far edge.
    for (auto& [wanted, reached] :
         {Case{{-500, -600}, {-500, -600}}, {{10, -700}, {-500, -700}}, {{-9000, -9000}, {-3360, -3040}}}) {
        bool arrived = false;
        viewport->scrollTo(wanted, Callback::create(nullptr, [&](Object*) { arrived = true; }));
        pass(20);
        EXPECT_FALSE(arrived);
        pass(6);
        EXPECT_TRUE(arrived);
        EXPECT_EQ(map->getPosition(), reached);
    }
    // Without animation the map is there when the call returns; no frame is stepped in between.
    viewport->scrollTo({-100, -100}, nullptr, false);
    EXPECT_EQ(map->getPosition(), (Vec2{-100, -100}));
}

TEST_F(ViewportTest, ReturnsToTheNaturalSize) {
    map->setScale(1.8f);
    viewport->doAutoZoom({320, 480});
    pass(200);
    EXPECT_EQ(map->getScale(), 1);
    EXPECT_EQ(viewport->getVqTouchMode(), VqViewport::VqTouchMode::Idle);
}

TEST_F(ViewportTest, StandsStillWhileItIsLocked) {
    viewport->setForceStopScroll(true);
    up(0, drag({20, 0}, 5));
    EXPECT_EQ(map->getPositionX(), -1000);
    EXPECT_THAT(listener.take(), IsEmpty());
}

}  // namespace
