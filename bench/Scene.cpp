/*
 * Compares three parts of a frame's work with the barest code that does the like: stepping an
 * unchanged scene tree with a scan over flags, finding children by tag with a hash table, and
 * running timers with a countdown loop. Both sides of a pair work on the same number of items.
 * These are built before the measured loop, so only the repeated work is timed.
 */
#include "bench/Comparison.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scheduler.h"

using namespace engine;

namespace {

constexpr int idleCount = 20000;
constexpr int tagCount = 10000;
constexpr int timerCount = 10000;

/// A whole frame in which nothing changes.
void idleTree(benchmark::State& state) {
    auto& director = Director::shared();
    auto* scene = Scene::create();
    for (int i = 0; i < idleCount / 100; ++i) {
        auto* row = Node::create();
        // Counting starts at 1 because the row itself is a node, too: 200 rows of 1 + 99 nodes
        // make the 20,000 of idleCount.
        for (int k = 1; k < 100; ++k) row->addChild(Node::create());
        scene->addChild(row);
    }
    director.runScene(scene);
    director.step();
    for (auto _ : state) director.step();
    director.runScene(nullptr);
    releaseFrameObjects();
}

void plainArray(benchmark::State& state) {
    struct Plain {
        bool changed = false;
        // Pads an element to 128 bytes, so that the scan strides through about 2.5 MB rather than
        // 20,000 adjacent flags.
        char rest[127];
    };
    std::vector<Plain> all(idleCount);
    for (auto _ : state) {
        int changed = 0;
        for (auto& one : all) changed += one.changed;
        benchmark::DoNotOptimize(changed);
    }
}
const bool idle = bench::compare("idle", idleTree, plainArray);

/// A hundred lookups, as a map that updates its tiles makes them in a frame.
void tagsOfChildren(benchmark::State& state) {
    auto* parent = Node::create();
    for (int i = 0; i < tagCount; ++i) parent->addChild(Node::create(), 0, i * 7);
    // The tags are the multiples of 7 below 70,000, so each lookup finds a child: i = 50 asks for
    // 4850 * 7 = 33,950.
    for (auto _ : state)
        for (int i = 0; i < 100; ++i) benchmark::DoNotOptimize(parent->getChildByTag(i * 97 % tagCount * 7));
    releaseFrameObjects();
}

void tagsInHashTable(benchmark::State& state) {
    std::unordered_map<int, int> table;
    for (int i = 0; i < tagCount; ++i) table[i * 7] = i;
    for (auto _ : state)
        for (int i = 0; i < 100; ++i) benchmark::DoNotOptimize(table.find(i * 97 % tagCount * 7));
}
const bool tags = bench::compare("tags", tagsOfChildren, tagsInHashTable);

class Clock : public Object {
public:
    void tick(float seconds) { m_seconds += seconds; }

private:
    float m_seconds = 0;
};

/// A frame with many timers that all run once a second, each at its own time.
void timersOfScheduler(benchmark::State& state) {
    Scheduler scheduler;
    std::vector<Ref<Clock>> clocks;
    for (int i = 0; i < timerCount; ++i) {
        clocks.emplace_back(make<Clock>());
        scheduler.schedule(clocks.back().get(), &Clock::tick, 1, Scheduler::forever, float(i) / timerCount);
    }
    releaseFrameObjects();
    for (auto _ : state) scheduler.step(Director::frameSeconds);
}

void timersInLoop(benchmark::State& state) {
    struct Plain {
        float left = 1;
        std::function<void(float)> call;
    };
    std::vector<Plain> all;
    float seconds = 0;
    for (int i = 0; i < timerCount; ++i) all.push_back({float(i) / timerCount, [&](float passed) { seconds += passed; }});
    for (auto _ : state)
        for (auto& one : all) {
            one.left -= Director::frameSeconds;
            if (one.left > 0) continue;
            // Adding 1 instead of setting it to 1 keeps the overshoot: -0.01 becomes 0.99, so late
            // frames don't push the timer back.
            one.left += 1;
            one.call(1);
        }
    benchmark::DoNotOptimize(seconds);
}
const bool timers = bench::compare("timers", timersOfScheduler, timersInLoop);

}  // namespace
