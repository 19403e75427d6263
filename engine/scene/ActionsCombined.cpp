/*
 * Builds actions out of other actions: one after another, together, repeated, on another node or
 * eased. Apart from `Forever`, each is itself a `TimedAction` that works out its duration from its
 * parts and drives them through `start` and `show`, so the parts' own clocks stand still and
 * combinations can be nested. `Forever` has no end and therefore calls its action's `step`. Parts
 * are held, not copied, and carry the state of the run, so one action object shouldn't be in use
 * in two places at once.
 */
#include "engine/base/Log.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Easings.h"

#include <cmath>

namespace engine::actions {

namespace {

using Steps = std::vector<Ref<TimedAction>>;

// Nulls are dropped and the rest still runs.
Steps present(const std::vector<TimedAction*>& actions) {
    Steps steps;
    for (auto* action : actions)
        if (expect(action, "an action, not nothing, as a part of another")) steps.emplace_back(action);
    return steps;
}

/// Copies made of each part by `copy`; empty when one of them has none.
Steps copied(const Steps& steps, TimedAction* (TimedAction::*copy)() const) {
    Steps copies;
    for (auto& step : steps) {
        // Called through a member pointer, which still reaches the override of the part's own
        // class.
        auto* made = (step->*copy)();
        if (!made) return {};
        copies.emplace_back(made);
    }
    return copies;
}

class Sequence : public TimedAction {
public:
    // The base is initialized before `m_steps`, so the total is taken before the steps are moved
    // away.
    explicit Sequence(Steps steps) : TimedAction(total(steps)), m_steps(std::move(steps)) {}

    void start(Node* target) override {
        TimedAction::start(target);
        m_index = 0;
        m_begun = 0;
        // Only the first step starts here. Each later one starts when its turn comes, so it sees
        // the node as the steps before it left it.
        if (!m_steps.empty()) m_steps[0]->start(target);
    }
    // Ends every step whose time has passed, then shows the present one. With steps of 0.2, 0 and
    // 0.3 seconds, progress 0.5 means 0.25: the first is shown at 1, the second starts and is
    // shown at 1, and the third starts and is shown at 0.05 / 0.3, all in one call. The index
    // never goes back, so a call among the steps happens once.
    void show(float progress) override {
        float now = progress * duration();
        while (m_index < m_steps.size()) {
            TimedAction& step = *m_steps[m_index];
            // At progress 1 all remaining steps end, whatever rounding has done to the sums. An
            // easing may step back to before the present step, which then stays at its beginning.
            if (progress < 1 && now < m_begun + step.duration()) return step.show(std::max(0.f, now - m_begun) / step.duration());
            step.show(1);
            m_begun += step.duration();
            if (++m_index < m_steps.size()) m_steps[m_index]->start(target());
        }
    }
    TimedAction* clone() const override { return make<Sequence>(copied(m_steps, &TimedAction::clone)); }
    TimedAction* reversed() const override {
        Steps steps = copied(m_steps, &TimedAction::reversed);
        // `copied` also returns nothing for a sequence without steps, so the sizes tell that case
        // from a step without a reverse.
        if (steps.size() != m_steps.size()) return nullptr;
        std::reverse(steps.begin(), steps.end());
        return make<Sequence>(std::move(steps));
    }

private:
    static float total(const Steps& steps) {
        float seconds = 0;
        for (auto& step : steps) seconds += step->duration();
        return seconds;
    }

    Steps m_steps;
    size_t m_index = 0;
    float m_begun = 0;  // when the present step began
};

class Parallel : public TimedAction {
public:
    explicit Parallel(Steps parts) : TimedAction(longest(parts)), m_parts(std::move(parts)) {}

    void start(Node* target) override {
        TimedAction::start(target);
        m_ended.assign(m_parts.size(), false);
        for (auto& part : m_parts) part->start(target);
    }
    void show(float progress) override {
        for (size_t i = 0; i < m_parts.size(); ++i) {
            // A part that has ended is not shown again; otherwise a call in it would be repeated
            // with each frame.
            if (m_ended[i]) continue;
            float length = m_parts[i]->duration();
            if (length < duration()) {
                // With parts of 0.2 and 0.5 seconds, progress 0.3 is 0.15 seconds and shows the
                // shorter at 0.75; from 0.4 on it has ended. A part of no length ends at the first
                // look, before the division.
                m_ended[i] = progress >= 1 || progress * duration() >= length;
                m_parts[i]->show(m_ended[i] ? 1 : progress * duration() / length);
            } else {
                m_parts[i]->show(progress);
            }
        }
    }
    TimedAction* clone() const override { return make<Parallel>(copied(m_parts, &TimedAction::clone)); }
    // A part of 0.2 seconds in a whole of 0.5 gets a delay of 0.3 in front, so that it ends with
    // the others.
    TimedAction* reversed() const override {
        Steps parts = copied(m_parts, &TimedAction::reversed);
        if (parts.size() != m_parts.size()) return nullptr;
        // What ended early begins late.
        for (auto& part : parts)
            if (part->duration() < duration()) part = sequence({delay(duration() - part->duration()), part});
        return make<Parallel>(std::move(parts));
    }

private:
    static float longest(const Steps& parts) {
        float seconds = 0;
        for (auto& part : parts) seconds = std::max(seconds, part->duration());
        return seconds;
    }

    Steps m_parts;
    std::vector<bool> m_ended;
};

class Repeat : public TimedAction {
public:
    Repeat(Ref<TimedAction> action, unsigned times)
        : TimedAction(action->duration() * float(times)), m_action(action), m_times(times) {}

    void start(Node* target) override {
        TimedAction::start(target);
        m_round = 0;
        m_action->start(target);
    }
    // With 3 times and progress 0.5, the share is 1.5 in round 0, so that round ends and the next
    // one starts and shows 0.5. Starting anew makes relative moves add up round by round. An
    // action of no length runs all its rounds in one call.
    void show(float progress) override {
        while (m_round < m_times) {
            float share = progress >= 1 ? 1 : progress * float(m_times) - float(m_round);
            if (share < 1) return m_action->show(share);
            m_action->show(1);
            if (++m_round < m_times) m_action->start(target());
        }
    }
    TimedAction* clone() const override { return make<Repeat>(m_action->clone(), m_times); }
    TimedAction* reversed() const override {
        auto* action = m_action->reversed();
        return action ? make<Repeat>(action, m_times) : nullptr;
    }

private:
    Ref<TimedAction> m_action;
    unsigned m_times;
    unsigned m_round = 0;
};

class Forever : public Action {
public:
    explicit Forever(Ref<TimedAction> action) : m_action(action) {}

    void start(Node* target) override {
        Action::start(target);
        m_action->start(target);
    }
    // Never reports an end, so only stopping it or the node's death does. Time left over goes into
    // the new round: 0.52 seconds into a round of 0.5 begin the next one at 0.02, and the rhythm
    // doesn't drift.
    float step(float seconds) override {
        float left = m_action->step(seconds);
        if (left < 0) return -1;
        m_action->start(target());
        // One round at most ends in a frame: the time of more is forgotten, and a round of no length runs once a frame.
        if (left > 0 && m_action->duration() > 0) m_action->step(std::fmod(left, m_action->duration()));
        return -1;
    }
    Action* clone() const override { return make<Forever>(m_action->clone()); }

private:
    Ref<TimedAction> m_action;
};

// The manager knows this action only under the node that runs it. Stopping or pausing the other
// node's actions doesn't touch it, and the reference keeps that node alive meanwhile.
class OnTarget : public TimedAction {
public:
    OnTarget(Ref<Node> node, Ref<TimedAction> action) : TimedAction(action->duration()), m_node(node), m_action(action) {}

    void start(Node* target) override {
        TimedAction::start(target);
        m_action->start(m_node);
    }
    void show(float progress) override { m_action->show(progress); }
    TimedAction* clone() const override { return make<OnTarget>(m_node, m_action->clone()); }
    TimedAction* reversed() const override {
        auto* action = m_action->reversed();
        return action ? make<OnTarget>(m_node, action) : nullptr;
    }

private:
    Ref<Node> m_node;
    Ref<TimedAction> m_action;
};

}  // namespace

TimedAction* sequence(std::vector<TimedAction*> steps) { return make<Sequence>(present(steps)); }

TimedAction* parallel(std::vector<TimedAction*> parts) { return make<Parallel>(present(parts)); }

// Without an action, an empty delay takes its place, so whatever it is built into still works.
TimedAction* repeat(TimedAction* action, unsigned times) {
    return expect(action, "an action to repeat") ? make<Repeat>(action, times) : delay(0);
}

// Null here, which `ActionManager::run` turns down.
Action* repeatForever(TimedAction* action) { return expect(action, "an action to repeat") ? make<Forever>(action) : nullptr; }

TimedAction* onTarget(Node* target, TimedAction* action) {
    return expect(target && action, "a node and an action to run on it") ? make<OnTarget>(target, action) : delay(0);
}

namespace {

/// Shows an action at another share of its time than has passed.
class Eased : public TimedAction {
public:
    Eased(Ref<TimedAction> action, Easing easing)
        : TimedAction(action->duration()), m_action(action), m_easing(std::move(easing)) {}

    void start(Node* target) override {
        TimedAction::start(target);
        m_action->start(target);
    }
    // The end is passed on exactly, whatever the easing gives for 1. An easing that reaches 1
    // earlier ends a `Sequence` or `Repeat` inside right then, since neither goes back.
    void show(float progress) override { m_action->show(progress == 1 ? 1 : m_easing(progress)); }
    TimedAction* clone() const override { return make<Eased>(m_action->clone(), m_easing); }
    TimedAction* reversed() const override {
        auto* action = m_action->reversed();
        // Both the change and its easing are turned round; reversing the change alone would keep
        // the old pace.
        return action ? make<Eased>(action, easings::mirrored(m_easing)) : nullptr;
    }

private:
    Ref<TimedAction> m_action;
    Easing m_easing;
};

TimedAction* eased(TimedAction* action, Easing easing) {
    return expect(action, "an action to ease") ? make<Eased>(action, std::move(easing)) : delay(0);
}

}  // namespace

// Easings can be nested: the outer one's result is the progress that the inner one is asked for.
TimedAction* easeIn(TimedAction* action, float rate) { return eased(action, easings::in(rate)); }

TimedAction* easeOut(TimedAction* action, float rate) { return eased(action, easings::out(rate)); }

TimedAction* easeInOut(TimedAction* action, float rate) { return eased(action, easings::inOut(rate)); }

TimedAction* sineIn(TimedAction* action) { return eased(action, easings::sineIn()); }

TimedAction* sineOut(TimedAction* action) { return eased(action, easings::sineOut()); }

TimedAction* sineInOut(TimedAction* action) { return eased(action, easings::sineInOut()); }

TimedAction* exponentialIn(TimedAction* action) { return eased(action, easings::exponentialIn()); }

TimedAction* exponentialOut(TimedAction* action) { return eased(action, easings::exponentialOut()); }

TimedAction* exponentialInOut(TimedAction* action) { return eased(action, easings::exponentialInOut()); }

TimedAction* elasticIn(TimedAction* action, float period) { return eased(action, easings::elasticIn(period)); }

TimedAction* elasticOut(TimedAction* action, float period) { return eased(action, easings::elasticOut(period)); }

TimedAction* elasticInOut(TimedAction* action, float period) { return eased(action, easings::elasticInOut(period)); }

TimedAction* bounceOut(TimedAction* action) { return eased(action, easings::bounceOut()); }

TimedAction* backIn(TimedAction* action) { return eased(action, easings::backIn()); }

TimedAction* backOut(TimedAction* action) { return eased(action, easings::backOut()); }

TimedAction* backInOut(TimedAction* action) { return eased(action, easings::backInOut()); }

}  // namespace engine::actions
