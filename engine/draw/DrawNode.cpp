/*
 * Collects shapes as triangles in the node's own space and hands them to the canvas in one call.
 * The public methods work out corners and indices counted from 0, and add appends them to the two
 * shared lists, shifting the indices behind the corners already there. Drawing reads the lists
 * without emptying them; only the conversion to world places and tinted colours is done anew each
 * time.
 */
#include "engine/draw/DrawNode.h"

#include <numbers>

namespace engine {

namespace {

/// The direction to the left of the way from one point to another, of length 1.
Vec2 leftOf(Vec2 from, Vec2 to) {
    Vec2 way = to - from;
    float length = way.length();
    // Two equal points have no direction; the zero vector avoids a division by zero and gives a
    // line without area.
    return length > 0 ? Vec2{-way.y / length, way.x / length} : Vec2{};
}

}  // namespace

void DrawNode::add(std::span<const Vec2> corners, Color4 color, std::span<const uint16_t> indices) {
    size_t first = m_corners.size();
    // Indices have 16 bits, so the sum is checked before anything is stored: a shape goes in whole
    // or not at all.
    if (!expect(first + corners.size() <= UINT16_MAX, "shapes of at most 65535 corners in one node")) return;
    for (Vec2 corner : corners) m_corners.push_back({corner, color});
    for (uint16_t index : indices) m_indices.push_back(uint16_t(first + index));
    markChanged();
}

void DrawNode::drawLine(Vec2 from, Vec2 to, float width, Color4 color) {
    // Half the width to each side keeps the line centred on the way between its points.
    Vec2 side = leftOf(from, to) * (width / 2);
    const Vec2 corners[] = {from - side, to - side, from + side, to + side};
    static constexpr uint16_t indices[] = {0, 1, 2, 2, 1, 3};
    add(corners, color, indices);
}

void DrawNode::drawPolygon(std::span<const Vec2> corners, Color4 fill, float borderWidth, Color4 border) {
    size_t count = corners.size();
    if (count < 3) return;
    std::vector<uint16_t> indices;
    // A fan around corner 0, which fits convex shapes only: five corners give the triangles 0 1 2,
    // 0 2 3 and 0 3 4.
    for (size_t i = 2; i < count; ++i) indices.insert(indices.end(), {0, uint16_t(i - 1), uint16_t(i)});
    add(corners, fill, indices);
    if (borderWidth <= 0) return;

    // A ring of an outer and an inner corner for each one, so that a transparent border overlaps nowhere.
    std::vector<Vec2> ring;
    indices.clear();
    for (size_t i = 0; i < count; ++i) {
        Vec2 before = leftOf(corners[(i + count - 1) % count], corners[i]), after = leftOf(corners[i], corners[(i + 1) % count]);
        // One plus the cosine of the angle between the two edge normals. Dividing their sum by it
        // keeps the border's width through a bend: at a right angle it is 1, and the corner moves
        // out by 1.41 times half the width. The lower limit of 0.1 below keeps sharp corners from
        // shooting far out.
        float openness = 1 + before.x * after.x + before.y * after.y;  // 2 on a straight edge, 0 where it turns back
        Vec2 side = (before + after) * (borderWidth / 2 / std::max(openness, 0.1f));
        ring.insert(ring.end(), {corners[i] - side, corners[i] + side});
        // Wraps round so that the last piece closes the ring: with four corners, 8 and 9 become 0
        // and 1.
        auto at = [&](size_t corner) { return uint16_t(corner % (2 * count)); };
        indices.insert(indices.end(), {at(2 * i), at(2 * i + 1), at(2 * i + 2), at(2 * i + 2), at(2 * i + 1), at(2 * i + 3)});
    }
    add(ring, border, indices);
}

void DrawNode::drawCircle(Vec2 center, float radius, Color4 fill) {
    // Corners grow with the radius, between limits: radius 3 gets 16, radius 20 gets 40, and from
    // radius 50 on it stays at 100.
    auto count = size_t(std::clamp(radius * 2, 16.f, 100.f));
    std::vector<Vec2> corners;
    for (size_t i = 0; i < count; ++i) {
        float angle = 2 * std::numbers::pi_v<float> * float(i) / float(count);
        corners.push_back(center + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    drawPolygon(corners, fill);
}

void DrawNode::clear() {
    m_corners.clear();
    m_indices.clear();
    markChanged();
}

void DrawNode::draw(Canvas& canvas, const Transform& world) {
    // Shapes have their own colours; the node's tint and fade them.
    Color4 tint = displayedColor();
    std::vector<Vertex> vertices;
    vertices.reserve(m_corners.size());
    for (auto& [corner, color] : m_corners) {
        Vec2 place = world.apply(corner);
        vertices.push_back({place.x, place.y, 0, 0, premultiplied(tinted(color, tint))});
    }
    canvas.triangles({}, vertices, m_indices);
}

}  // namespace engine
