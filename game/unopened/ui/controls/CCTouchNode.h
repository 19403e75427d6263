#pragma once

#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

/// Takes touches in a diamond around its position, as the ground of the city is seen.
class CCTouchNode : public engine::Node {
public:
    /// The diamond's diagonals, before the node's scale.
    bool init(float width, float height);
    bool touchedInside(const engine::Touch* touch) const;

private:
    float m_touchWidth = 0, m_touchHeight = 0;
};
