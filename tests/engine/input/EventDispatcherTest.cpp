/*
 * Tests how touches reach their listeners and how listeners go away with their nodes. Touches are
 * first reported to a dispatcher and then handed out by one call of deliver; the listeners write
 * what they hear into a string, so that the order is compared too. Another test destroys thousands
 * of nodes and measures the time.
 */
#include "engine/base/Events.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "engine/scene/Node.h"
#include "engine/system/Clock.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(EventDispatcher, AListOfThousandsEndsInAMoment) {
    // Searching a whole list for each node would take up to 20,000 times 20,000 steps, 400 million
    // for each kind of listener.
    constexpr int count = 20'000;
    EventDispatcher dispatcher;
    Events events;
    auto* ear = make<Object>();
    std::vector<Ref<Node>> rows;
    for (int i = 0; i < count; ++i) {
        rows.emplace_back(Node::create());
        auto* listener = TouchListener::create();
        // The listener holds a reference to the ear, so the ear's count shows how many listeners
        // are left.
        listener->onBegan = [kept = Ref(ear)](Touch*) { return false; };
        dispatcher.addListener(listener, rows.back());
        dispatcher.addKeyListener(rows.back(), [](Key) { return false; });
        events.add("news", rows.back(), [](Object*) {});
    }
    // Leaves the rows as the owners of the nodes, so that clearing them below destroys the nodes
    // within the measured time.
    releaseFrameObjects();
    // Takes over from the listeners, whose references end with the rows; this one is the 1
    // expected below.
    ear->retain();
    double start = secondsWorked();
    rows.clear();
    EXPECT_LT(secondsWorked() - start, 2);
    EXPECT_EQ(ear->referenceCount(), 1u) << "the listeners go with their nodes";
    ear->release();
}

/// As when a call comes to the front: the finger has landed in the very frame in which the screen is taken away.
TEST(EventDispatcher, AFingerThatIsTakenAwayAsItLandsIsCancelled) {
    EventDispatcher dispatcher;
    std::string heard;
    auto* listener = TouchListener::create();
    listener->onBegan = [&](Touch*) {
        heard += "began ";
        return true;
    };
    listener->onCancelled = [&](Touch*) { heard += "cancelled "; };
    dispatcher.addListener(listener, 1);
    dispatcher.touchDown(0, {10, 10});
    dispatcher.cancelTouches();
    // Landing and cancelling come in one delivery and must be heard in that order.
    dispatcher.deliver();
    EXPECT_EQ(heard, "began cancelled ");
    dispatcher.touchDown(1, {10, 10});
    dispatcher.touchUp(1, {10, 10});
    dispatcher.cancelTouches();
    dispatcher.deliver();
    EXPECT_EQ(heard, "began cancelled began ") << "what was lifted before has ended";
}

/// All others hear of a quick tap's landing and moves as usual, for the finger may still drag.
TEST(EventDispatcher, AQuickTapEndsOnlyForThoseWhoTakeSuchTaps) {
    EventDispatcher dispatcher;
    std::string heard;
    auto add = [&](bool takesQuickTaps) {
        auto* listener = TouchListener::create();
        listener->takesQuickTaps = takesQuickTaps;
        listener->onBegan = [](Touch* touch) {
            // The mark is set while the landing is handed out, in time for the end that follows in
            // the same delivery.
            touch->setQuick(true);
            return true;
        };
        listener->onEnded = [&, takesQuickTaps](Touch*) { heard += takesQuickTaps ? "ended " : "wrong "; };
        listener->onCancelled = [&](Touch*) { heard += "cancelled "; };
        dispatcher.addListener(listener, 1);
    };
    add(false);
    add(true);
    // This listener for several fingers does not take quick taps either, so it too hears a cancel,
    // and it comes last.
    auto* map = MultiTouchListener::create();
    map->onEnded = [&](auto&) { heard += "wrong"; };
    map->onCancelled = [&](auto&) { heard += "all cancelled"; };
    dispatcher.addListener(map, 2);
    dispatcher.touchDown(0, {10, 10});
    dispatcher.touchUp(0, {10, 10});
    dispatcher.deliver();
    EXPECT_EQ(heard, "cancelled ended all cancelled");
}

}  // namespace
