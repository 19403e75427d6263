/*
 * Gives timed actions their clock and builds the simple ones from closures. `TimedAction::step`
 * turns elapsed seconds into a progress and hands it to `show`. Most actions here are a `Change`,
 * whose `begin` reads the node at `start` and returns the closure that `show` then calls, so an
 * action can be built early, started again or cloned and still set out from the node's state at
 * that moment. An action without a reverse function returns null from `reversed`, and so does a
 * combination that contains it.
 */
#include "engine/scene/Actions.h"

#include "engine/base/Log.h"
#include "engine/draw/FrameAnimation.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Easings.h"

#include <cmath>

namespace engine {

// Starting again resets the clock, which lets repeating actions use the same object for each
// round.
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
        // Replaces the closure of an earlier run. `show` needs this one, so `start` has to come
        // first, for a clone too.
        m_show = m_begin(target);
    }
    void show(float progress) override { m_show(progress); }
    // The clone shares what was asked for but not `m_show`, which belongs to one run on one node.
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

// With a duration of 0, the first step calls `show(1)` and ends, so `happening` runs once. The
// progress is ignored: whoever calls `show` twice makes it happen twice.
TimedAction* atOnce(std::function<void(Node*)> happening, Reverse reverse = nullptr) {
    return change(
        0, [=](Node* node) { return [=](float) { happening(node); }; }, std::move(reverse));
}

Vec2 between(Vec2 from, Vec2 to, float progress) {
    return {std::lerp(from.x, to.x, progress), std::lerp(from.y, to.y, progress)};
}

// Rounds to the nearest whole number, halves away from zero: halfway from 0 to 255 is 127.5, which
// gives 128.
int between(int from, int to, float progress) { return int(std::lround(std::lerp(float(from), float(to), progress))); }

// An easing can push the progress past 0 or 1, and a bare cast would wrap 260 round to 4.
uint8_t colorPart(int value) { return uint8_t(std::clamp(value, 0, 255)); }

/// Where a moving node is, seen from where it began.
using Path = std::function<Vec2(float progress)>;

// Moves along a path of offsets that has to be zero at progress 0. `placed` remembers where this
// action last put the node, so a difference found at the next call is someone else's move and is
// added to `from`. Begun at x 10 with a path offset of 50, it places the node at 60; if another
// action shifts it to 65, `from` becomes 15 and the shift survives.
TimedAction* followBy(float seconds, Path path) {
    auto begin = [=](Node* node) -> Show {
        return [=, from = node->getPosition(), placed = node->getPosition()](float progress) mutable {
            from += node->getPosition() - placed;  // what else moves the node counts too
            placed = from + path(progress);
            node->setPosition(placed);
        };
    };
    // Walks the path from its end, shifted to begin at zero: for an offset of 100, progress 0.25
    // gives 75 - 100 = -25.
    auto backwards = [=](float progress) { return path(1 - progress) - path(1); };
    return change(seconds, begin, [=] { return followBy(seconds, backwards); });
}

/// The path is drawn when the action begins, from where the node is then.
TimedAction* followTo(float seconds, std::function<Path(Vec2 from)> draw) {
    // Sets positions outright, so other moves made meanwhile are overwritten. There is no reverse,
    // as the starting point is unknown until the action begins.
    return change(seconds, [=](Node* node) -> Show {
        Vec2 from = node->getPosition();
        return [=, path = draw(from)](float progress) { node->setPosition(from + path(progress)); };
    });
}

Path jumpPath(Vec2 offset, float height, int jumps) {
    return [=](float progress) {
        float within = std::fmod(progress * float(jumps), 1.f);
        // A parabola that is 0 at both ends of a jump and `height` in its middle. With 2 jumps,
        // progress 0.25 gives `within` 0.5 and the full height; at 0.5 it is back to 0 and the
        // second jump begins.
        return offset * progress + Vec2{0, height * 4 * within * (1 - within)};
    };
}

// A cubic curve whose first point is the node's start. That point is zero here, so its term is
// left out, and the other three must be given relative to it. At 1 only `end` remains.
Path bezierPath(Vec2 control1, Vec2 control2, Vec2 end) {
    return [=](float progress) {
        float t = progress, rest = 1 - t;
        return control1 * (3 * rest * rest * t) + control2 * (3 * rest * t * t) + end * (t * t * t);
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
    // A factor of 0 has no reciprocal, so such an action can't be reversed.
    if (factorX == 0 || factorY == 0) return change(seconds, begin);
    return change(seconds, begin, [=] { return scaleBy(seconds, 1 / factorX, 1 / factorY); });
}

TimedAction* rotateTo(float seconds, float degrees) {
    return change(seconds, [=](Node* node) -> Show {
        // `fmod` keeps the sign, so `from` lies between -360 and 360. From 350 to 10 the way is
        // -340, which becomes 20, and the node ends at 370 rather than 10.
        float from = std::fmod(node->getRotation(), 360.f), way = degrees - from;
        if (way > 180) way -= 360;
        else if (way < -180) way += 360;
        return [=](float progress) { node->setRotation(from + way * progress); };
    });
}

// Counts from the rotation at the start; unlike with `followBy`, what else turns the node
// meanwhile is overwritten.
TimedAction* rotateBy(float seconds, float degrees) {
    auto begin = [=](Node* node) -> Show {
        return [=, from = node->getRotation()](float progress) { node->setRotation(from + degrees * progress); };
    };
    return change(seconds, begin, [=] { return rotateBy(seconds, -degrees); });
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

TimedAction* blink(float seconds, int times) {
    auto begin = [=](Node* node) -> Show {
        return [=, before = node->isVisible()](float progress) {
            // Each blink hides the node for its first half and shows it for the second: with 2
            // times, progress 0.2 gives 0.4, hidden, and 0.3 gives 0.6, visible. Only a progress
            // of 1 brings the former visibility back, so a blink stopped midway leaves the node as
            // it was last shown.
            node->setVisible(progress >= 1 ? before : std::fmod(progress * float(times), 1.f) > 0.5f);
        };
    };
    return change(seconds, begin, [=] { return blink(seconds, times); });
}

TimedAction* delay(float seconds) {
    return change(
        seconds, [](Node*) -> Show { return [](float) {}; }, [=] { return delay(seconds); });
}

// The duration is fixed when the action is made, but the frames are read at each `show`, since the
// animation is kept and not copied. On a node that isn't a sprite, or without frames, the action
// just lets its time pass.
TimedAction* animate(FrameAnimation* animation) {
    if (!expect(animation, "an animation to show")) return delay(0);
    Ref<FrameAnimation> kept = animation;
    auto begin = [kept](Node* node) -> Show {
        auto* sprite = dynamic_cast<Sprite*>(node);
        if (!expect(sprite, "a sprite to show an animation") || kept->frames.empty()) return [](float) {};
        return [kept, sprite, before = Ref(sprite->getFrame())](float progress) {
            size_t count = kept->frames.size();
            // Counts frames across all loops: 4 frames, 2 loops and progress 0.6 give 4.8, so
            // frame 4, which is the first of the second loop. Negative progress is cut off because
            // converting it to `size_t` would be undefined.
            auto frame = size_t(std::max(0.f, progress) * float(kept->loops) * float(count));
            // The end needs its own case: at progress 1 the remainder would be 0 and show the
            // first frame again.
            if (progress < 1) sprite->setFrame(kept->frames[frame % count]);
            else sprite->setFrame(kept->restoresFormerFrame ? before : kept->frames.back());
        };
    };
    auto reverse = [kept] {
        std::vector<Ref<SpriteFrame>> frames(kept->frames.rbegin(), kept->frames.rend());
        auto* backwards = FrameAnimation::create(std::move(frames), kept->secondsPerFrame, kept->loops);
        backwards->restoresFormerFrame = kept->restoresFormerFrame;
        return animate(backwards);
    };
    return change(kept->secondsPerFrame * float(kept->frames.size()) * float(kept->loops), begin, reverse);
}

// Its reverse is the same call, so a sequence with calls in it can still be reversed.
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

// The reverse sets the opposite of `flipped`, whatever the sprite's state was before.
TimedAction* flipX(bool flipped) {
    auto flip = [=](Node* node) {
        auto* sprite = dynamic_cast<Sprite*>(node);
        if (expect(sprite, "a sprite to flip")) sprite->setFlipX(flipped);
    };
    return atOnce(flip, [=] { return flipX(!flipped); });
}

// No reverse, as the former position isn't kept; a sequence containing this has none either.
TimedAction* place(Vec2 position) {
    return atOnce([=](Node* node) { node->setPosition(position); });
}

TimedAction* removeSelf() {
    return atOnce([](Node* node) { node->removeFromParent(); });
}

// Nothing in the game calls these.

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

// Each moment is worked out from the starting color, so clamping doesn't build up within a run.
// Across runs it loses the excess: 200 plus 100 stops at 255, and the reverse then leads to 155.
TimedAction* tintBy(float seconds, int red, int green, int blue) {
    auto begin = [=](Node* node) -> Show {
        return [=, from = node->getColor()](float progress) {
            auto shifted = [=](int part, int amount) { return colorPart(part + between(0, amount, progress)); };
            node->setColor({shifted(from.r, red), shifted(from.g, green), shifted(from.b, blue)});
        };
    };
    return change(seconds, begin, [=] { return tintBy(seconds, -red, -green, -blue); });
}

TimedAction* bezierBy(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return followBy(seconds, bezierPath(control1, control2, end));
}

// The start is put in front as a zero point, so `points` must be relative to it. Every segment
// takes an equal share of the time, however long it is.
static Path curvePath(std::vector<Vec2> points, float tension) {
    points.insert(points.begin(), Vec2{});
    return [points = std::move(points), tension](float progress) {
        int last = int(points.size()) - 1;
        if (last == 0) return Vec2{};
        // With three points given, `last` is 3 and progress 0.5 falls into segment 1 at t 0.5. At
        // progress 1 the clamp keeps the last segment, with t at 1.
        int segment = std::clamp(int(progress * float(last)), 0, last - 1);
        // Beyond either end the end point itself stands in for the missing neighbor.
        auto point = [&](int index) { return points[size_t(std::clamp(index, 0, last))]; };
        float t = progress * float(last) - float(segment), t2 = t * t, t3 = t2 * t, pull = (1 - tension) / 2;
        Vec2 from = point(segment), to = point(segment + 1);
        // The direction at each point follows the line between its neighbors. A tension of 1 makes
        // `pull` 0, which leaves straight lines; 0 gives half that line.
        Vec2 leaving = (to - point(segment - 1)) * pull, arriving = (point(segment + 2) - from) * pull;
        return from * (2 * t3 - 3 * t2 + 1) + leaving * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) + arriving * (t3 - t2);
    };
}

TimedAction* curveTo(float seconds, std::vector<Vec2> points, float tension) {
    return followTo(seconds, [=](Vec2 from) {
        // A copy for each start, because the action may begin again from another position.
        auto offsets = points;
        for (Vec2& offset : offsets) offset -= from;
        return curvePath(std::move(offsets), tension);
    });
}

TimedAction* curveBy(float seconds, std::vector<Vec2> offsets, float tension) {
    return followBy(seconds, curvePath(std::move(offsets), tension));
}

}  // namespace actions
}  // namespace engine
