#include "engine/scene/Actions.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Easings.h"

#include <cmath>

namespace engine {

void TimedAction::start(Node* target) {
    Action::start(target);
    m_elapsed = 0;
}

float TimedAction::step(float seconds) {
    constexpr float rounding = 1e-4f;  // sums of frame times fall short by a hair, which must not cost a frame
    m_elapsed += seconds;
    if (m_elapsed + rounding < m_duration) {
        show(m_elapsed / m_duration);
        return -1;
    }
    show(1);
    return std::max(0.f, m_elapsed - m_duration);
}

namespace actions {

namespace {

using Show = std::function<void(float progress)>;
using Begin = std::function<Show(Node* node)>;
using Reverse = std::function<TimedAction*()>;

/// A change that is worked out when it begins: `begin` looks at the node and says how each moment shows.
class Change : public TimedAction {
public:
    Change(float seconds, Begin begin, Reverse reverse)
        : TimedAction(seconds), m_begin(std::move(begin)), m_reverse(std::move(reverse)) {}

    void start(Node* target) override {
        TimedAction::start(target);
        m_show = m_begin(target);
    }
    void show(float progress) override { m_show(progress); }
    TimedAction* clone() const override { return make<Change>(duration(), m_begin, m_reverse); }
    TimedAction* reversed() const override { return m_reverse ? m_reverse() : nullptr; }

private:
    Begin m_begin;
    Reverse m_reverse;
    Show m_show;
};

TimedAction* change(float seconds, Begin begin, Reverse reverse = nullptr) {
    return make<Change>(seconds, std::move(begin), std::move(reverse));
}

TimedAction* atOnce(std::function<void(Node*)> happening, Reverse reverse = nullptr) {
    return change(
        0, [=](Node* node) { return [=](float) { happening(node); }; }, std::move(reverse));
}

Vec2 between(Vec2 from, Vec2 to, float progress) {
    return {std::lerp(from.x, to.x, progress), std::lerp(from.y, to.y, progress)};
}

int between(int from, int to, float progress) { return int(std::lround(std::lerp(float(from), float(to), progress))); }

uint8_t colorPart(int value) { return uint8_t(std::clamp(value, 0, 255)); }

/// Where a moving node is, seen from where it began.
using Path = std::function<Vec2(float progress)>;

TimedAction* followBy(float seconds, Path path) {
    auto begin = [=](Node* node) -> Show {
        return [=, from = node->getPosition(), placed = node->getPosition()](float progress) mutable {
            from += node->getPosition() - placed;  // what else moves the node counts too
            placed = from + path(progress);
            node->setPosition(placed);
        };
    };
    auto backwards = [=](float progress) { return path(1 - progress) - path(1); };
    return change(seconds, begin, [=] { return followBy(seconds, backwards); });
}

/// The path is drawn when the action begins, from where the node is then.
TimedAction* followTo(float seconds, std::function<Path(Vec2 from)> draw) {
    return change(seconds, [=](Node* node) -> Show {
        Vec2 from = node->getPosition();
        return [=, path = draw(from)](float progress) { node->setPosition(from + path(progress)); };
    });
}

Path jumpPath(Vec2 offset, float height, int jumps) {
    return [=](float progress) {
        float within = std::fmod(progress * float(jumps), 1.f);
        return offset * progress + Vec2{0, height * 4 * within * (1 - within)};
    };
}

Path bezierPath(Vec2 control1, Vec2 control2, Vec2 end) {
    return [=](float progress) {
        float t = progress, rest = 1 - t;
        return control1 * (3 * rest * rest * t) + control2 * (3 * rest * t * t) + end * (t * t * t);
    };
}

Path curvePath(std::vector<Vec2> points, float tension) {
    points.insert(points.begin(), Vec2{});
    return [points = std::move(points), tension](float progress) {
        int last = int(points.size()) - 1;
        if (last == 0) return Vec2{};
        int segment = std::clamp(int(progress * float(last)), 0, last - 1);
        auto point = [&](int index) { return points[size_t(std::clamp(index, 0, last))]; };
        float t = progress * float(last) - float(segment), t2 = t * t, t3 = t2 * t, pull = (1 - tension) / 2;
        Vec2 from = point(segment), to = point(segment + 1);
        Vec2 leaving = (to - point(segment - 1)) * pull, arriving = (point(segment + 2) - from) * pull;
        return from * (2 * t3 - 3 * t2 + 1) + leaving * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) + arriving * (t3 - t2);
    };
}

}  // namespace

TimedAction* moveTo(float seconds, Vec2 position) {
    return change(seconds, [=](Node* node) -> Show {
        return [=, from = node->getPosition()](float progress) { node->setPosition(between(from, position, progress)); };
    });
}

TimedAction* moveBy(float seconds, Vec2 offset) {
    return followBy(seconds, [=](float progress) { return offset * progress; });
}

TimedAction* jumpTo(float seconds, Vec2 position, float height, int jumps) {
    return followTo(seconds, [=](Vec2 from) { return jumpPath(position - from, height, jumps); });
}

TimedAction* jumpBy(float seconds, Vec2 offset, float height, int jumps) {
    return followBy(seconds, jumpPath(offset, height, jumps));
}

TimedAction* bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return followTo(seconds, [=](Vec2 from) { return bezierPath(control1 - from, control2 - from, end - from); });
}

TimedAction* bezierBy(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return followBy(seconds, bezierPath(control1, control2, end));
}

TimedAction* curveTo(float seconds, std::vector<Vec2> points, float tension) {
    return followTo(seconds, [=](Vec2 from) {
        auto offsets = points;
        for (Vec2& offset : offsets) offset -= from;
        return curvePath(std::move(offsets), tension);
    });
}

TimedAction* curveBy(float seconds, std::vector<Vec2> offsets, float tension) {
    return followBy(seconds, curvePath(std::move(offsets), tension));
}

TimedAction* scaleTo(float seconds, float scaleX, float scaleY) {
    return change(seconds, [=](Node* node) -> Show {
        return [=, from = Vec2{node->getScaleX(), node->getScaleY()}](float progress) {
            Vec2 scale = between(from, {scaleX, scaleY}, progress);
            node->setScale(scale.x, scale.y);
        };
    });
}

TimedAction* scaleBy(float seconds, float factorX, float factorY) {
    auto begin = [=](Node* node) -> Show {
        return [=, from = Vec2{node->getScaleX(), node->getScaleY()}](float progress) {
            node->setScale(from.x * std::lerp(1.f, factorX, progress), from.y * std::lerp(1.f, factorY, progress));
        };
    };
    if (factorX == 0 || factorY == 0) return change(seconds, begin);
    return change(seconds, begin, [=] { return scaleBy(seconds, 1 / factorX, 1 / factorY); });
}

TimedAction* rotateTo(float seconds, float degrees) {
    return change(seconds, [=](Node* node) -> Show {
        float from = std::fmod(node->getRotation(), 360.f), way = degrees - from;
        if (way > 180) way -= 360;
        else if (way < -180) way += 360;
        return [=](float progress) { node->setRotation(from + way * progress); };
    });
}

TimedAction* rotateBy(float seconds, float degrees) {
    auto begin = [=](Node* node) -> Show {
        return [=, from = node->getRotation()](float progress) { node->setRotation(from + degrees * progress); };
    };
    return change(seconds, begin, [=] { return rotateBy(seconds, -degrees); });
}

TimedAction* skewTo(float seconds, float degreesX, float degreesY) {
    return change(seconds, [=](Node* node) -> Show {
        return [=, from = Vec2{node->getSkewX(), node->getSkewY()}](float progress) {
            Vec2 skew = between(from, {degreesX, degreesY}, progress);
            node->setSkew(skew.x, skew.y);
        };
    });
}

TimedAction* skewBy(float seconds, float degreesX, float degreesY) {
    auto begin = [=](Node* node) -> Show {
        return [=, from = Vec2{node->getSkewX(), node->getSkewY()}](float progress) {
            node->setSkew(from.x + degreesX * progress, from.y + degreesY * progress);
        };
    };
    return change(seconds, begin, [=] { return skewBy(seconds, -degreesX, -degreesY); });
}

TimedAction* fadeTo(float seconds, int opacity) {
    return change(seconds, [=](Node* node) -> Show {
        return [=, from = node->getOpacity()](float progress) { node->setOpacity(between(from, opacity, progress)); };
    });
}

TimedAction* tintTo(float seconds, Color3 color) {
    return change(seconds, [=](Node* node) -> Show {
        return [=, from = node->getColor()](float progress) {
            node->setColor({colorPart(between(from.r, color.r, progress)), colorPart(between(from.g, color.g, progress)),
                            colorPart(between(from.b, color.b, progress))});
        };
    });
}

TimedAction* tintBy(float seconds, int red, int green, int blue) {
    auto begin = [=](Node* node) -> Show {
        return [=, from = node->getColor()](float progress) {
            auto shifted = [=](int part, int amount) { return colorPart(part + between(0, amount, progress)); };
            node->setColor({shifted(from.r, red), shifted(from.g, green), shifted(from.b, blue)});
        };
    };
    return change(seconds, begin, [=] { return tintBy(seconds, -red, -green, -blue); });
}

TimedAction* blink(float seconds, int times) {
    auto begin = [=](Node* node) -> Show {
        return [=, before = node->isVisible()](float progress) {
            node->setVisible(progress >= 1 ? before : std::fmod(progress * float(times), 1.f) > 0.5f);
        };
    };
    return change(seconds, begin, [=] { return blink(seconds, times); });
}

TimedAction* delay(float seconds) {
    return change(
        seconds, [](Node*) -> Show { return [](float) {}; }, [=] { return delay(seconds); });
}

TimedAction* animate(FrameAnimation* animation) {
    if (!expect(animation, "an animation to show")) return delay(0);
    Ref<FrameAnimation> kept = animation;
    auto begin = [kept](Node* node) -> Show {
        auto* sprite = dynamic_cast<Sprite*>(node);
        if (!expect(sprite, "a sprite to show an animation") || kept->frames.empty()) return [](float) {};
        return [kept, sprite, before = Ref(sprite->getFrame())](float progress) {
            size_t count = kept->frames.size();
            auto frame = size_t(std::max(0.f, progress) * float(kept->loops) * float(count));
            if (progress < 1) sprite->setFrame(kept->frames[frame % count]);
            else sprite->setFrame(kept->restoresFirstFrame ? before : kept->frames.back());
        };
    };
    auto reverse = [kept] {
        std::vector<Ref<SpriteFrame>> frames(kept->frames.rbegin(), kept->frames.rend());
        auto* backwards = FrameAnimation::create(std::move(frames), kept->secondsPerFrame, kept->loops);
        backwards->restoresFirstFrame = kept->restoresFirstFrame;
        return animate(backwards);
    };
    return change(kept->secondsPerFrame * float(kept->frames.size()) * float(kept->loops), begin, reverse);
}

TimedAction* call(Callback* callback) {
    if (!expect(callback, "something to call")) return delay(0);
    return atOnce([kept = Ref(callback)](Node*) { kept->run(); }, [kept = Ref(callback)] { return call(kept); });
}

TimedAction* call(std::function<void()> function) {
    return call(Callback::create(nullptr, [function = std::move(function)](Object*) { function(); }));
}

TimedAction* show() {
    return atOnce([](Node* node) { node->setVisible(true); }, hide);
}

TimedAction* hide() {
    return atOnce([](Node* node) { node->setVisible(false); }, show);
}

TimedAction* flipX(bool flipped) {
    auto flip = [=](Node* node) {
        auto* sprite = dynamic_cast<Sprite*>(node);
        if (expect(sprite, "a sprite to flip")) sprite->setFlipX(flipped);
    };
    return atOnce(flip, [=] { return flipX(!flipped); });
}

TimedAction* place(Vec2 position) {
    return atOnce([=](Node* node) { node->setPosition(position); });
}

TimedAction* removeSelf(bool cleanup) {
    return atOnce([=](Node* node) { node->removeFromParent(cleanup); });
}

namespace {

using Steps = std::vector<Ref<TimedAction>>;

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
        auto* made = (step->*copy)();
        if (!made) return {};
        copies.emplace_back(made);
    }
    return copies;
}

class Sequence : public TimedAction {
public:
    explicit Sequence(Steps steps) : TimedAction(total(steps)), m_steps(std::move(steps)) {}

    void start(Node* target) override {
        TimedAction::start(target);
        m_index = 0;
        m_begun = 0;
        if (!m_steps.empty()) m_steps[0]->start(target);
    }
    void show(float progress) override {
        float now = progress * duration();
        while (m_index < m_steps.size()) {
            TimedAction& step = *m_steps[m_index];
            if (progress < 1 && now < m_begun + step.duration()) return step.show(std::max(0.f, now - m_begun) / step.duration());
            step.show(1);
            m_begun += step.duration();
            if (++m_index < m_steps.size()) m_steps[m_index]->start(target());
        }
    }
    TimedAction* clone() const override { return make<Sequence>(copied(m_steps, &TimedAction::clone)); }
    TimedAction* reversed() const override {
        Steps steps = copied(m_steps, &TimedAction::reversed);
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
            if (m_ended[i]) continue;
            float length = m_parts[i]->duration();
            if (length < duration()) {
                m_ended[i] = progress >= 1 || progress * duration() >= length;
                m_parts[i]->show(m_ended[i] ? 1 : progress * duration() / length);
            } else {
                m_parts[i]->show(progress);
            }
        }
    }
    TimedAction* clone() const override { return make<Parallel>(copied(m_parts, &TimedAction::clone)); }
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

TimedAction* repeat(TimedAction* action, unsigned times) {
    return expect(action, "an action to repeat") ? make<Repeat>(action, times) : delay(0);
}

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
    void show(float progress) override { m_action->show(progress == 1 ? 1 : m_easing(progress)); }
    TimedAction* clone() const override { return make<Eased>(m_action->clone(), m_easing); }
    TimedAction* reversed() const override {
        auto* action = m_action->reversed();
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

}  // namespace actions
}  // namespace engine
