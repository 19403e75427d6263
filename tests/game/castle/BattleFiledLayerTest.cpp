/*
 * Feeds touches to a BattleFiledLayer frame by frame and checks where the field lies, how far it
 * is zoomed and which taps it reports. The helpers pass touches to the shared EventDispatcher and
 * step the shared Director, while the field's click callback collects the taps. A position is the
 * place on the screen of the field's middle, so each test starts with that in the middle of the
 * window. Dispatcher, Director and popups outlive a test, so the fixture clears away what one test
 * could leave to the next.
 */
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "game/castle/BattleFiledLayer.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

/// A field of 3000 x 2500 under a player's fingers, in a window of 640 x 1000.
class BattleFiledLayerTest : public testing::Test {
protected:
    BattleFiledLayerTest() {
        Director::shared().setWinSize({640, 1000});
        auto* scene = Scene::create();
        Director::shared().runScene(scene);
        popups();    // keeps second taps away
        frames(60);  // the last test's taps are long past
        camera->setRect(3000, 2500);
        camera->setMinMaxStartScale(0.5f, 1.5f, 1);
        camera->setPosition(320, 500);
        camera->addClicked([this](Vec2 place) { taps.push_back(place); });
        scene->addChild(camera);
        camera->startUpdate();
    }
    // A test may end with a finger still down, as the one-finger pinch does. The cancelled touches
    // are delivered while the scene still runs, and the field lives on until its Ref goes after
    // this body.
    ~BattleFiledLayerTest() override {
        EventDispatcher::shared().cancelTouches();
        EventDispatcher::shared().deliver();
        Director::shared().runScene(nullptr);
        Director::shared().setWinSize({640, 960});
    }

    static void frames(int count) {
        while (count-- > 0) Director::shared().step();
    }
    /// Moves one finger along, one place a frame, and lifts it in the frame after.
    static void swipe(std::vector<Vec2> places) {
        auto& input = EventDispatcher::shared();
        input.touchDown(0, places.front());
        frames(1);
        // The places set the speed: 20 units further each frame make a flick, the same place twice
        // a rest. A single place skips the loop and is a plain tap.
        for (size_t i = 1; i < places.size(); ++i) {
            input.touchMove(0, places[i]);
            frames(1);
        }
        input.touchUp(0, places.back());
        frames(1);
    }
    /// Two fingers at the same height part or come together, 10 units a frame.
    static void pinch(float from, float to) {
        // Leaves both fingers down, so that a test can look at the zoom before it calls lift().
        auto& input = EventDispatcher::shared();
        for (int finger : {0, 1}) input.touchDown(finger, {320 + (finger ? from : -from) / 2, 500});
        frames(1);
        // Multiplying by the step lets one condition serve both directions: from 500 to 20 it
        // still holds at 20 (0) and fails at 10 (-100). The first round repeats the starting
        // width.
        for (float step = from < to ? 10 : -10, width = from; (to - width) * step >= 0; width += step) {
            for (int finger : {0, 1}) input.touchMove(finger, {320 + (finger ? width : -width) / 2, 500});
            frames(1);
        }
    }
    static void lift() {
        for (int finger : {0, 1}) EventDispatcher::shared().touchUp(finger, {320, 500});
        frames(1);
    }

    // Made before the constructor's body runs, thus before the window gets its size for these
    // tests.
    Ref<BattleFiledLayer> camera = BattleFiledLayer::create();
    std::vector<Vec2> taps;
};

TEST_F(BattleFiledLayerTest, RunsOnAfterAFlickAndStopsAfterARest) {
    // The finger drags the field by 60 and leaves it at 20 a frame; it then slows by 1 each frame.
    // The second swipe rests for one frame before lifting, so only the 60 remain.
    swipe({{300, 500}, {320, 500}, {340, 500}, {360, 500}});
    frames(30);
    EXPECT_NEAR(camera->getPositionX(), 320 + 60 + 210, 1);  // 20 + 19 + … + 1

    camera->setPosition(320, 500);
    swipe({{300, 500}, {320, 500}, {340, 500}, {360, 500}, {360, 500}});
    frames(30);
    EXPECT_EQ(camera->getPosition(), (Vec2{380, 500}));
    EXPECT_THAT(taps, testing::IsEmpty());
}

TEST_F(BattleFiledLayerTest, AFingerThatStopsTheFieldTapsNothing) {
    swipe({{300, 500}, {320, 500}, {340, 500}, {360, 500}});
    // This touch comes while the field still runs on, so it is used up by stopping it; the same
    // touch on a resting field taps.
    swipe({{100, 300}});
    Vec2 stopped = camera->getPosition();
    frames(30);
    EXPECT_EQ(camera->getPosition(), stopped);
    EXPECT_THAT(taps, testing::IsEmpty());
    swipe({{100, 300}});
    EXPECT_EQ(taps.size(), 1);
}

TEST_F(BattleFiledLayerTest, AFingerTapsAFieldThatItsEdgeHasStopped) {
    // At scale 1 the middle can go no further right than 1500, half of 3000. A drag of 60 from
    // 1480 reaches that, so nothing runs on for the next finger to stop.
    camera->setPosition(1480, 500);
    swipe({{300, 500}, {320, 500}, {340, 500}, {360, 500}});
    swipe({{100, 300}});
    EXPECT_EQ(taps.size(), 1);
}

TEST_F(BattleFiledLayerTest, ZoomsAboutThePlaceBetweenTheFingers) {
    Vec2 pointedAt{150, 800}, point = camera->toNode(pointedAt);
    auto& input = EventDispatcher::shared();
    auto spread = [&](void (EventDispatcher::*report)(int, Vec2), float width) {
        for (int finger : {0, 1}) (input.*report)(finger, pointedAt + Vec2{finger ? width : -width, 0});
        frames(1);
    };
    spread(&EventDispatcher::touchDown, 50);
    // The fingers are twice the width apart: from 100 to 170 gives 1.7, for now beyond the maximum
    // of 1.5.
    for (float width : {50.f, 70.f, 85.f}) spread(&EventDispatcher::touchMove, width);
    EXPECT_FLOAT_EQ(camera->getScale(), 1.7f);
    EXPECT_LT(camera->toWorld(point).distance(pointedAt), 1);
    spread(&EventDispatcher::touchUp, 85);
    frames(30);
    EXPECT_FLOAT_EQ(camera->getScale(), 1.5f);
    EXPECT_LT(camera->toWorld(point).distance(pointedAt), 1);
}

TEST_F(BattleFiledLayerTest, TakesASteadyFingerForATap) {
    // Straying by 10 on both axes still taps, at the place of lifting; 11 along one axis does not.
    swipe({{300, 500}, {310, 510}});
    swipe({{300, 500}, {311, 500}});
    EXPECT_THAT(taps, testing::ElementsAre(Vec2{310, 510}));
}

TEST_F(BattleFiledLayerTest, TakesNoFingerForATapThatIsLiftedFarFromItsLastPlace) {
    auto& input = EventDispatcher::shared();
    for (auto [last, end] : {std::pair(310.f, 320.f), {330, 305}, {308, 302}}) {
        input.touchDown(0, {300, 500});
        input.touchMove(0, {last, 500});
        frames(1);
        input.touchUp(0, {end, 500});
        frames(60);  // a tap right after another one would not count
    }
    EXPECT_THAT(taps, testing::ElementsAre(Vec2{302, 500}));
}

TEST_F(BattleFiledLayerTest, StaysWhereItIsTappedThoughTheFingerSlips) {
    swipe({{100, 700}, {105, 700}});
    frames(30);
    EXPECT_EQ(taps.size(), 1);
    EXPECT_EQ(camera->getPosition(), (Vec2{325, 500}));
}

TEST_F(BattleFiledLayerTest, SpringsBackAfterAPinchBeyondTheLimits) {
    Vec2 middle{320, 500};
    pinch(100, 400);
    EXPECT_FLOAT_EQ(camera->getScale(), 1.7f);
    // With the field's middle away from the fingers, springing back about the wrong place would
    // show.
    camera->setPosition(700, 300);
    Vec2 point = camera->toNode(middle);
    lift();
    // One frame takes back 0.01, so the 0.2 above the maximum are gone well within 30 frames.
    EXPECT_FLOAT_EQ(camera->getScale(), 1.69f);
    frames(30);
    EXPECT_FLOAT_EQ(camera->getScale(), 1.5f);
    EXPECT_LT(camera->toWorld(point).distance(middle), 1);

    pinch(500, 20);
    // 1000 / 2500 = 0.4; any smaller and the field would be lower than the window.
    EXPECT_FLOAT_EQ(camera->getScale(), 0.4f);  // what fills the screen's height
    lift();
    frames(30);
    EXPECT_FLOAT_EQ(camera->getScale(), 0.5f);
}

TEST_F(BattleFiledLayerTest, PinchesWhenOnlyOneOfTwoFingersMoves) {
    auto& input = EventDispatcher::shared();
    input.touchDown(0, {220, 500});
    frames(3);
    input.touchDown(1, {420, 500});
    frames(1);
    // The distance grows from 200 to 240, hence 1.2, though finger 0 reports nothing new.
    for (float x : {420.f, 440.f, 460.f}) {
        input.touchMove(1, {x, 500});
        frames(1);
    }
    EXPECT_FLOAT_EQ(camera->getScale(), 1.2f);

    Vec2 zoomed = camera->getPosition();
    input.touchUp(0, {220, 500});
    input.touchMove(1, {300, 500});
    frames(2);
    EXPECT_EQ(camera->getPosition(), zoomed) << "the finger that is left does not drag";
}

TEST_F(BattleFiledLayerTest, HearsATapRightAfterAShortDrag) {
    // The rest at the end keeps the field from running on, which would cost the next finger its
    // tap.
    swipe({{300, 500}, {320, 500}, {320, 500}});
    swipe({{320, 500}});
    EXPECT_EQ(taps.size(), 1);
}

TEST_F(BattleFiledLayerTest, CentresAPointAsFarAsTheEdgesAllow) {
    Vec2 told;
    camera->addMoveCall([&](Vec2 position) { told = position; });
    EXPECT_FLOAT_EQ(camera->movePosToMid({1500, 1100}, true), 0.15f);
    frames(12);
    // The point lies 150 below the field's middle at 1250, so the middle goes 150 above the
    // window's.
    EXPECT_EQ(camera->getPosition(), (Vec2{320, 650}));
    EXPECT_EQ(told, camera->getPosition());

    EXPECT_FLOAT_EQ(camera->movePosToMid({0, 0}, false), 0.3f);
    // The corner cannot reach the middle of the window: at half the field's size, 1500 and 1250,
    // it already meets the window's corner.
    EXPECT_EQ(camera->getPosition(), (Vec2{1500, 1250}));
}

TEST_F(BattleFiledLayerTest, CanBeTappedWhileItIsLocked) {
    camera->setLocked(true);
    swipe({{300, 500}, {400, 500}, {500, 500}});
    frames(10);
    EXPECT_EQ(camera->getPosition(), (Vec2{320, 500}));
    swipe({{300, 500}});
    EXPECT_EQ(taps.size(), 1);
}

TEST_F(BattleFiledLayerTest, RestsWhileAPopupIsOpen) {
    EventDispatcher::shared().touchDown(0, {300, 500});
    frames(1);
    popups().addPopupView(make<PopupBaseView>());
    EventDispatcher::shared().touchMove(0, {400, 500});
    EventDispatcher::shared().touchUp(0, {400, 500});
    frames(1);
    swipe({{300, 500}});
    EXPECT_EQ(camera->getPosition(), (Vec2{320, 500}));
    EXPECT_THAT(taps, testing::IsEmpty());

    popups().removeAllPopupView();
    // Were the old finger still counted, this one would be the second of a pinch instead of
    // dragging by 20.
    swipe({{300, 500}, {320, 500}, {320, 500}});
    EXPECT_EQ(camera->getPositionX(), 340) << "the finger that was lifted behind the popup is forgotten";
}

TEST_F(BattleFiledLayerTest, HasAFieldWhateverItsSizeIsSaidToBe) {
    camera->setRect(0, 0);
    camera->checkBattleLayerStatus();
    EXPECT_EQ(camera->getContentSize(), (Size{4096, 4096}));
    EXPECT_EQ(camera->getScale(), 1);
}

}  // namespace
