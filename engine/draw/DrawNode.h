#pragma once

#include "engine/draw/Canvas.h"
#include "engine/scene/Node.h"

#include <span>
#include <vector>

namespace engine {

/// Plain shapes in the node's own space: lines, polygons, circles. They stay until `clear`.
class DrawNode : public Node {
public:
    static DrawNode* create() { return make<DrawNode>(); }

    void drawLine(Vec2 from, Vec2 to, float width, Color4 color);
    /// Fills a convex polygon; a border lies half inside and half outside of its edge.
    void drawPolygon(std::span<const Vec2> corners, Color4 fill, float borderWidth = 0, Color4 border = {});
    void drawCircle(Vec2 center, float radius, Color4 fill);
    void clear();

protected:
    void draw(Canvas& canvas, const Transform& world) override;

private:
    struct Corner {
        Vec2 place;
        Color4 color;
    };

    void add(std::span<const Vec2> corners, Color4 color, std::span<const uint16_t> indices);

    std::vector<Corner> m_corners;
    std::vector<uint16_t> m_indices;
};

}  // namespace engine
