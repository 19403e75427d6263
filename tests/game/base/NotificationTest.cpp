/*
 * Checks how the shared notification center hands a named message to its observers, also while the
 * set of observers changes during delivery. The fixture registers three listeners for "news" and
 * purges the center after each test, so that no registration carries over. A listener notes what
 * it hears and then runs its reaction, if it has one, which lets a test act in the middle of a
 * delivery.
 */
#include "engine/base/Values.h"
#include "engine/system/Clock.h"
#include "game/base/CCSafeNotificationCenter.h"

#include <gmock/gmock.h>

using engine::Object;
using engine::TextValue;
using testing::ElementsAre;

namespace {

CCSafeNotificationCenter& center = *CCSafeNotificationCenter::sharedNotificationCenter();

struct Listener : Object {
    std::vector<std::string> heard;
    std::function<void()> reaction;

    void hear(Object* object) {
        auto* text = dynamic_cast<TextValue*>(object);
        heard.push_back(text ? text->string() : "nothing");
        if (reaction) reaction();
    }
    void hearToo(Object*) { heard.push_back("twice"); }
};

struct Notification : testing::Test {
    Listener first, second, third;
    void SetUp() override {
        for (auto* listener : {&first, &second, &third}) center.addObserver(listener, &Listener::hear, "news");
    }
    void TearDown() override { CCSafeNotificationCenter::purgeNotificationCenter(); }
};

}  // namespace

TEST_F(Notification, ReachesEachObserverOnce) {
    // The same observer and name are registered already, so this one is dropped although its
    // method differs: "twice" is not heard.
    center.addObserver(&first, &Listener::hearToo, "news");
    center.addObserver(&first, &Listener::hear, "other", TextValue::create("given"));
    center.postNotification("news", TextValue::create("posted"));
    center.postNotification("other");
    EXPECT_THAT(first.heard, ElementsAre("posted", "given"));

    center.removeObserver(&first, "news");
    EXPECT_FALSE(center.observerExisted(&first, "news"));
    EXPECT_TRUE(center.observerExisted(&first, "other"));
    center.postNotification("news");
    EXPECT_EQ(first.heard.size(), 2u);
    EXPECT_THAT(second.heard, ElementsAre("posted", "nothing"));
}

TEST_F(Notification, LetsObserversComeAndGoWhileItIsDelivered) {
    Listener late;
    // Runs when "outer" has reached the first listener alone. "within" then goes to third and
    // late, and after it the outer delivery goes on to the same two, so late hears a message that
    // was posted before it joined.
    first.reaction = [&] {
        center.removeObserver(&first, "news");
        center.removeObserver(&second, "news");
        center.addObserver(&late, &Listener::hear, "news");
        first.reaction = nullptr;
        center.postNotification("news", TextValue::create("within"));
    };
    center.postNotification("news", TextValue::create("outer"));
    EXPECT_THAT(first.heard, ElementsAre("outer"));
    EXPECT_THAT(second.heard, ElementsAre());
    EXPECT_THAT(third.heard, ElementsAre("within", "outer"));
    EXPECT_THAT(late.heard, ElementsAre("within", "outer"));
}

TEST_F(Notification, ForgetsObserversThatDied) {
    auto* shortLived = new Listener;
    center.addObserver(shortLived, &Listener::hear, "news");
    // The listener dies without having been removed, while it is still due in the same round, as
    // it was registered last.
    first.reaction = [&] { shortLived->release(); };
    center.postNotification("news");
    center.postNotification("unknown");
    EXPECT_EQ(third.heard.size(), 1u);
}

TEST(Notifications, AnAudienceOfThousandsLeavesInAMoment) {
    std::vector<engine::Ref<Listener>> listeners;
    for (int i = 0; i < 20'000; ++i) {
        listeners.emplace_back(engine::make<Listener>());
        center.addObserver(listeners.back().get(), &Listener::hear, "news");
    }
    // Leaves the vector as the holder of the listeners, so that their end falls into the measured
    // time. If each of 20,000 deaths searched through those that remain, that would take some 200
    // million steps.
    engine::releaseFrameObjects();
    double start = engine::secondsWorked();
    listeners.clear();
    EXPECT_LT(engine::secondsWorked() - start, 2);
}
