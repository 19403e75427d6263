#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"

#include <cmath>
#include <functional>
#include <vector>

namespace engine {

class Node;

/// A finger on the screen, from its landing until it is lifted. Places are in the design's units, y upwards.
class Touch : public Object {
public:
    Touch(int id, Vec2 place) : m_id(id), m_start(place), m_previous(place), m_place(place) {}

    int getId() const { return m_id; }
    Vec2 getStartLocation() const { return m_start; }
    Vec2 getPreviousLocation() const { return m_previous; }
    Vec2 getLocation() const { return m_place; }
    Vec2 getDelta() const { return m_place - m_previous; }
    /// Whether the finger is as near to where it has landed, along both axes, as one that only taps.
    bool isTap(float reach = 30) const {
        Vec2 way = m_place - m_start;
        return std::abs(way.x) <= reach && std::abs(way.y) <= reach;
    }

    /// Whether the finger taps right after another tap, perhaps without knowing what that has done. Its end is then kept from all
    /// who don't take such taps: for them it is cancelled.
    bool isQuick() const { return m_isQuick; }
    void setQuick(bool quick) { m_isQuick = quick; }

    void moveTo(Vec2 place) {
        m_previous = m_place;
        m_place = place;
    }

private:
    int m_id;
    Vec2 m_start, m_previous, m_place;
    bool m_isQuick = false;
};

/// Takes part in the distribution of touches, one finger at a time. It decides at the landing whether the finger is its
/// own; only then does it hear of the rest. A swallowing one keeps the finger from all listeners behind it.
class TouchListener : public Object {
public:
    static TouchListener* create() { return make<TouchListener>(); }
    static TouchListener* createSwallowing() {
        auto* listener = create();
        listener->swallows = true;
        return listener;
    }

    std::function<bool(Touch*)> onBegan;
    std::function<void(Touch*)> onMoved;
    std::function<void(Touch*)> onEnded;
    std::function<void(Touch*)> onCancelled;
    /// The mouse's wheel has turned over a place, by notches away from the player. True when the listener has used it.
    std::function<bool(Vec2 place, float notches)> onWheel;
    /// Whether it would take a finger at a place. Without this, the wheel finds out with one that lands and is cancelled.
    std::function<bool(Vec2 place)> covers;
    bool swallows = false;
    /// Whether it is made for taps in quick succession.
    bool takesQuickTaps = false;
    bool enabled = true;
};

/// Hears of all fingers that one-at-a-time listeners have not swallowed, together, once a frame. It takes no quick taps.
class MultiTouchListener : public Object {
public:
    using Touches = std::vector<Ref<Touch>>;

    static MultiTouchListener* create() { return make<MultiTouchListener>(); }

    std::function<void(const Touches&)> onBegan;
    std::function<void(const Touches&)> onMoved;
    std::function<void(const Touches&)> onEnded;
    std::function<void(const Touches&)> onCancelled;
    bool enabled = true;
};

}  // namespace engine
