/*
 * Keeps a clock that step() moves on by scaled seconds, and calls objects back by it: first the
 * updates, then the timers that have come due. Each object has one record in m_targets that owns
 * its timers; m_updates shares the per-frame ones in order of priority, and m_due holds weak
 * entries sorted by time. Ending a timer only sets its target to null, and the passes skip and
 * drop what has ended. So a callback may schedule, pause or unschedule, even itself, while a pass
 * is running.
 */
#include "engine/scene/Scheduler.h"

#include <algorithm>

namespace engine {

// Sixty steps of a sixtieth must reach one second, whatever the rounding.
static constexpr double rounding = 1e-5;

struct Scheduler::Timer {
    Object* target = nullptr;  // null once the timer has ended
    MethodId id;
    Tick tick;
    double interval = 0;
    unsigned runsLeft = forever;
    double last = 0;  // when it ran last, or was scheduled
    double due = 0;   // while paused: what was left to wait
    int priority = 0;
    bool paused = false;
};

// What is scheduled for one object. The record exists only while it holds an update or a timer.
struct Scheduler::Target {
    std::shared_ptr<Timer> update;
    std::vector<std::shared_ptr<Timer>> timers;
    bool paused = false;

    // The function must not add or remove timers, as the vector is being walked.
    template <class Function>
    void forEach(Function function) {
        if (update) function(*update);
        for (auto& timer : timers) function(*timer);
    }
};

Scheduler& Scheduler::shared() {
    // Never destroyed: objects that die at the program's end still say good-bye to it.
    static Scheduler& scheduler = *new Scheduler;
    return scheduler;
}

Scheduler::Scheduler() = default;
Scheduler::~Scheduler() = default;

// `paused` counts only for an object without a record; a record that exists keeps its own state.
Scheduler::Target& Scheduler::targetFor(Object* object, bool paused) {
    auto& target = m_targets[object];
    if (!target) {
        target = std::make_unique<Target>();
        target->paused = paused;
        watch(object);
    }
    return *target;
}

// The growing order lets timers due at the same time run in the order in which they began to wait.
void Scheduler::wait(const std::shared_ptr<Timer>& timer) { m_due.push({timer->due, m_order++, timer}); }

void Scheduler::schedule(Object* object, MethodId id, Tick tick, float interval, unsigned repeat, float delay, bool paused) {
    // This comes before targetFor() because it may erase the record, which would leave a reference
    // to it dangling.
    unschedule(object, id);
    auto& target = targetFor(object, paused);

    auto timer = std::make_shared<Timer>();
    timer->target = object;
    timer->id = id;
    timer->tick = std::move(tick);
    timer->interval = interval;
    // A repeat of 0 gives one run. `forever` is kept apart, as adding 1 to it would wrap round to
    // 0.
    timer->runsLeft = repeat == forever ? forever : repeat + 1;
    timer->last = m_now;
    double firstWait = delay > 0 ? delay : interval;
    timer->paused = target.paused;
    // With a wait of 2 at time 10, due is 12. If paused it holds the bare 2, and a resume at 15
    // makes it 17.
    timer->due = target.paused ? firstWait : m_now + firstWait;
    target.timers.push_back(timer);
    if (!target.paused) wait(timer);
}

void Scheduler::unschedule(Object* object, MethodId id) {
    auto found = m_targets.find(object);
    if (found == m_targets.end()) return;
    std::erase_if(found->second->timers, [&](auto& timer) {
        if (timer->id != id) return false;
        timer->target = nullptr;
        return true;
    });
    forgetIfIdle(object);
}

bool Scheduler::isScheduled(const Object* object, MethodId id) const {
    auto found = m_targets.find(object);
    if (found == m_targets.end()) return false;
    auto& timers = found->second->timers;
    return std::any_of(timers.begin(), timers.end(), [&](auto& timer) { return timer->id == id; });
}

void Scheduler::scheduleUpdate(Object* object, int priority, Tick tick, bool paused) {
    unscheduleUpdate(object);
    auto& target = targetFor(object, paused);
    auto timer = std::make_shared<Timer>();
    timer->target = object;
    timer->tick = std::move(tick);
    timer->priority = priority;
    timer->paused = target.paused;
    target.update = timer;
    // The upper bound puts an update behind those of equal priority, so these run in the order
    // they were scheduled.
    auto place = std::upper_bound(m_updates.begin(), m_updates.end(), priority,
                                  [](int value, auto& other) { return value < other->priority; });
    m_updates.insert(place, timer);
}

void Scheduler::unscheduleUpdate(Object* object) {
    auto found = m_targets.find(object);
    if (found == m_targets.end() || !found->second->update) return;
    found->second->update->target = nullptr;
    found->second->update.reset();
    forgetIfIdle(object);
}

void Scheduler::forgetIfIdle(Object* object) {
    auto found = m_targets.find(object);
    if (found != m_targets.end() && !found->second->update && found->second->timers.empty()) m_targets.erase(found);
}

void Scheduler::unscheduleAll(Object* object) {
    auto found = m_targets.find(object);
    if (found == m_targets.end()) return;
    // A running pass may still hold these timers, so erasing the record alone would not stop them.
    found->second->forEach([](Timer& timer) { timer.target = nullptr; });
    m_targets.erase(found);
}

// The dying object serves only as a key here and is not called.
void Scheduler::onDeath(Object* object) { unscheduleAll(object); }

void Scheduler::pauseTarget(Object* object) {
    auto found = m_targets.find(object);
    if (found == m_targets.end() || found->second->paused) return;
    found->second->paused = true;
    found->second->forEach([&](Timer& timer) {
        timer.paused = true;
        timer.due -= m_now;
    });
}

void Scheduler::resumeTarget(Object* object) {
    auto found = m_targets.find(object);
    if (found == m_targets.end() || !found->second->paused) return;
    auto& target = *found->second;
    target.paused = false;
    target.forEach([&](Timer& timer) {
        timer.paused = false;
        timer.due += m_now;
        timer.last = m_now;
    });
    // Pausing let the queue entries lapse, so the timers need new ones. The update never left
    // m_updates.
    for (auto& timer : target.timers) wait(timer);
}

std::vector<Ref<Object>> Scheduler::pauseAll() {
    std::vector<Ref<Object>> paused;
    for (auto& [object, target] : m_targets)
        if (!target->paused) paused.emplace_back(const_cast<Object*>(object));
    // Pausing waits until the list is complete. Objects paused before are not in it, so resuming
    // the list leaves them paused.
    for (auto& object : paused) pauseTarget(object);
    return paused;
}

void Scheduler::run(Timer& timer, float seconds) {
    Ref<Object> kept = timer.target;
    timer.tick(seconds);
}

void Scheduler::step(float seconds) {
    seconds *= m_timeScale;
    // The clock moves first, so that callbacks of this frame already see its time.
    m_now += seconds;
    runUpdates(seconds);
    runDueTimers();
}

void Scheduler::runUpdates(float seconds) {
    auto updates = m_updates;  // what is added meanwhile begins with the next frame
    for (auto& update : updates)
        if (update->target && !update->paused) run(*update, seconds);
    std::erase_if(m_updates, [](auto& update) { return !update->target; });
}

void Scheduler::runDueTimers() {
    uint64_t startOrder = m_order;
    std::vector<Due> later;  // timers added meanwhile, or due again at once, wait for the next frame
    while (!m_due.empty() && m_due.top().time <= m_now + rounding) {
        Due due = m_due.top();
        m_due.pop();
        auto timer = due.timer.lock();
        // A pause and a resume leave an outdated entry behind; the time tells them apart.
        if (!timer || !timer->target || timer->paused || timer->due != due.time) continue;
        // Without this an interval of 0, due again at once, would keep the loop from ending.
        if (due.order >= startOrder) later.push_back(due);
        else runDue(timer);
    }
    for (auto& due : later) m_due.push(due);
}

void Scheduler::runDue(const std::shared_ptr<Timer>& timer) {
    auto elapsed = float(m_now - timer->last);
    timer->last = m_now;
    if (timer->runsLeft != forever && --timer->runsLeft == 0) {
        Ref<Object> kept = timer->target;
        // The last run ends the timer before the call, so that the callback can schedule the same
        // function anew without losing it afterwards.
        unschedule(kept, timer->id);
        timer->tick(elapsed);
        return;
    }
    // Missed runs are not made up for: due at 0.1 with an interval of 0.1, a timer that runs at
    // 0.35 is due next at 0.35, not 0.2. When it runs at 0.105 it keeps its rhythm, with 0.2.
    timer->due = std::max(timer->due + timer->interval, m_now);
    // Waiting comes before the call, so a pause or an unschedule made by the callback applies to
    // the next run.
    wait(timer);
    run(*timer, elapsed);
}

}  // namespace engine
