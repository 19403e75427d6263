#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Object.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <queue>
#include <unordered_map>
#include <vector>

namespace engine {

/// Calls objects back as time goes by. Any object can be a target; it is not kept alive, but each call keeps it until it returns.
///
/// A timer runs `repeat` + 1 times (by default for ever): first after `delay` seconds, or without a delay after one interval,
/// then every `interval` seconds. An interval of 0 means every frame, beginning with the next. Scheduling the same function
/// again replaces its timer.
class Scheduler : private DeathWatcher {
public:
    static constexpr unsigned forever = UINT32_MAX;
    using Tick = std::function<void(float seconds)>;

    static Scheduler& shared();
    Scheduler();
    ~Scheduler() override;

    template <class Target, class Class>
    void schedule(Target* target, void (Class::*method)(float), float interval = 0, unsigned repeat = forever, float delay = 0,
                  bool paused = false) {
        schedule(
            target, MethodId(method), [=](float seconds) { (static_cast<Class*>(target)->*method)(seconds); }, interval, repeat,
            delay, paused);
    }
    template <class Target, class Class>
    void scheduleOnce(Target* target, void (Class::*method)(float), float delay) {
        schedule(target, method, 0, 0, delay);
    }
    template <class Class>
    void unschedule(Object* target, void (Class::*method)(float)) {
        unschedule(target, MethodId(method));
    }
    template <class Class>
    bool isScheduled(const Object* target, void (Class::*method)(float)) const {
        return isScheduled(target, MethodId(method));
    }
    void schedule(Object* target, MethodId id, Tick tick, float interval, unsigned repeat, float delay, bool paused = false);
    void unschedule(Object* target, MethodId id);
    bool isScheduled(const Object* target, MethodId id) const;

    /// Calls `tick` once a frame for each target, lower priorities first, before all timers.
    void scheduleUpdate(Object* target, int priority, Tick tick, bool paused = false);
    void unscheduleUpdate(Object* target);

    void unscheduleAll(Object* target);
    void pauseTarget(Object* target);
    void resumeTarget(Object* target);
    /// Pauses what runs now, and names it; what is scheduled later runs.
    std::vector<Ref<Object>> pauseAll();

    void setTimeScale(float scale) { m_timeScale = scale; }
    float timeScale() const { return m_timeScale; }
    /// The seconds that have passed for all targets since the program began.
    double now() const { return m_now; }

    /// Lets the given time pass for all targets.
    void step(float seconds);

private:
    struct Timer;
    struct Target;
    struct Due {
        double time;
        uint64_t order;
        std::weak_ptr<Timer> timer;
        bool operator>(const Due& other) const { return time != other.time ? time > other.time : order > other.order; }
    };

    void onDeath(Object* object) override;
    Target& targetFor(Object* object, bool paused);
    void forgetIfIdle(Object* object);
    void wait(const std::shared_ptr<Timer>& timer);
    void run(Timer& timer, float seconds);
    void runUpdates(float seconds);
    void runDueTimers();
    void runDue(const std::shared_ptr<Timer>& timer);

    double m_now = 0;
    float m_timeScale = 1;
    uint64_t m_order = 0;
    std::unordered_map<const Object*, std::unique_ptr<Target>> m_targets;
    std::vector<std::shared_ptr<Timer>> m_updates;  // by priority
    std::priority_queue<Due, std::vector<Due>, std::greater<>> m_due;
};

}  // namespace engine
