/*
 * Finds the upright bounds of a transformed rectangle, and the transform that undoes another.
 */
#include "engine/base/Geometry.h"

namespace engine {

Rect Transform::apply(const Rect& rect) const {
    Vec2 corner = apply(rect.origin);
    Vec2 right{a * rect.size.width, b * rect.size.width};
    Vec2 up{c * rect.size.height, d * rect.size.height};
    // A side that points left or down moves the corner: after a half turn, a width of 10 gives
    // right.x = -10, and x lies 10 below corner.x.
    float x = corner.x + std::min(right.x, 0.f) + std::min(up.x, 0.f);
    float y = corner.y + std::min(right.y, 0.f) + std::min(up.y, 0.f);
    return {x, y, std::abs(right.x) + std::abs(up.x), std::abs(right.y) + std::abs(up.y)};
}

Transform Transform::inverted() const {
    float determinant = a * d - b * c;
    if (determinant == 0) return {0, 0, 0, 0, 0, 0};  // a node scaled to nothing: every point maps to its origin
    float k = 1 / determinant;
    return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
}

}  // namespace engine
