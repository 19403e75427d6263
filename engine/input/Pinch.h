#pragma once

#include "engine/input/Touch.h"

#include <algorithm>
#include <cmath>

namespace engine {

/// Two fingers that a desktop's mouse wheel moves: side by side around the pointer, they glide apart or together.
class Pinch {
public:
    explicit Pinch(Vec2 middle)
        : m_middle(middle),
          m_fingers{make<Touch>(leftFinger, middle - Vec2{m_reach, 0}), make<Touch>(leftFinger + 1, middle + Vec2{m_reach, 0})} {}

    const MultiTouchListener::Touches& fingers() const { return m_fingers; }
    void turn(float notches) { m_goal = std::clamp(m_goal * std::pow(growthByNotch, notches), leastReach, mostReach); }
    void step() {
        m_reach += (m_goal - m_reach) * shareByFrame;
        m_fingers[0]->moveTo(m_middle - Vec2{m_reach, 0});
        m_fingers[1]->moveTo(m_middle + Vec2{m_reach, 0});
    }
    bool isOver() const { return std::abs(m_goal / m_reach - 1) < 0.002f; }

private:
    static constexpr int leftFinger = 1000;  // no number of a real one
    static constexpr float growthByNotch = 1.12f, shareByFrame = 0.3f, leastReach = 20, mostReach = 2000;

    float m_reach = 200, m_goal = m_reach;  // from the middle
    Vec2 m_middle;
    MultiTouchListener::Touches m_fingers;
};

}  // namespace engine
