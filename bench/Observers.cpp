/*
 * Times one post that reaches a thousand observers against a plain loop over a thousand
 * std::function objects. Both sides end in the same Counter method, so the ratio shows what the
 * notification center adds to the bare calls.
 */
#include "bench/Comparison.h"
#include "game/base/CCSafeNotificationCenter.h"

using namespace engine;

namespace {

constexpr int observerCount = 1000;

class Counter : public Object {
public:
    void count(Object*) { ++m_news; }

private:
    int m_news = 0;
};

/// One piece of news to everyone.
void postedNews(benchmark::State& state) {
    auto* center = CCSafeNotificationCenter::sharedNotificationCenter();
    std::vector<Ref<Counter>> counters;
    for (int i = 0; i < observerCount; ++i) {
        counters.emplace_back(make<Counter>());
        center->addObserver(counters.back().get(), &Counter::count, "news");
    }
    releaseFrameObjects();
    for (auto _ : state) center->postNotification("news");
}

void calledFunctions(benchmark::State& state) {
    std::vector<Ref<Counter>> counters;
    std::vector<std::function<void(Object*)>> calls;
    for (int i = 0; i < observerCount; ++i) {
        auto* counter = make<Counter>();
        counters.emplace_back(counter);
        // The function holds a bare pointer, so it relies on the reference in counters, which is
        // declared first and therefore destroyed after calls.
        calls.push_back([counter](Object* news) { counter->count(news); });
    }
    releaseFrameObjects();
    for (auto _ : state)
        for (auto& call : calls) call(nullptr);
}

const bool observers = bench::compare("observers", postedNews, calledFunctions);

}  // namespace
