#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "engine/scene/Node.h"

#include <ctime>
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Seconds of this program's own work, however busy the machine is.
double secondsOf(const std::function<void()>& work) {
    auto start = std::clock();
    work();
    return double(std::clock() - start) / CLOCKS_PER_SEC;
}

TEST(EventDispatcher, AListOfThousandsEndsInAMoment) {
    constexpr int count = 20'000;
    EventDispatcher dispatcher;
    auto* ear = make<Object>();
    std::vector<Ref<Node>> rows;
    for (int i = 0; i < count; ++i) {
        rows.emplace_back(Node::create());
        auto* listener = TouchListener::create();
        listener->onBegan = [kept = Ref(ear)](Touch*) { return false; };
        dispatcher.addListener(listener, rows.back());
        dispatcher.addKeyListener(rows.back(), [](Key) { return false; });
        dispatcher.addEventListener("news", rows.back(), [](Object*) {});
    }
    releaseFrameObjects();
    ear->retain();
    EXPECT_LT(secondsOf([&] { rows.clear(); }), 2);
    EXPECT_EQ(ear->referenceCount(), 1u) << "the listeners go with their nodes";
    ear->release();
}

}  // namespace
