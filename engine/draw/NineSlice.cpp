#include "engine/draw/NineSlice.h"

#include <array>

namespace engine {

namespace {

/// The four lines that part a picture along one axis: where they lie in the node, and as shares of the picture's visible part.
struct Lines {
    std::array<float, 4> place;
    std::array<float, 4> share;
};

/// `first` and `last` are the insets, `source` the picture's whole length, of which `visibleStart` to `visibleEnd` is there.
Lines linesAlong(float first, float last, float source, float length, float visibleStart, float visibleEnd) {
    // Too short for both corners, they shrink alike.
    float corners = first + last > length && first + last > 0 ? length / (first + last) : 1;
    const std::array<float, 4> from{0, first, source - last, source};
    const std::array<float, 4> to{0, first * corners, length - last * corners, length};
    auto placeOf = [&](float line) {
        size_t part = line < from[1] ? 0 : line <= from[2] ? 1 : 2;
        float width = from[part + 1] - from[part];
        return width > 0 ? to[part] + (line - from[part]) / width * (to[part + 1] - to[part]) : to[part];
    };

    Lines lines;
    for (size_t i = 0; i < 4; ++i) {
        float line = std::clamp(from[i], visibleStart, visibleEnd);
        lines.place[i] = placeOf(line);
        lines.share[i] = (line - visibleStart) / (visibleEnd - visibleStart);
    }
    return lines;
}

}  // namespace

NineSlice* NineSlice::create(SpriteFrame* frame) {
    auto* slice = make<NineSlice>();
    slice->setFrame(frame);
    return slice;
}

NineSlice* NineSlice::create(SpriteFrame* frame, Insets insets) {
    auto* slice = create(frame);
    slice->setInsets(insets);
    return slice;
}

void NineSlice::setFrame(SpriteFrame* frame) {
    if (frame == m_frame) return;
    m_frame = frame;
    if (frame && getContentSize() == Size()) setContentSize(frame->sourceSize);
    markChanged();
}

void NineSlice::setInsets(Insets insets) {
    if (m_insets == insets) return;
    m_insets = insets;
    markChanged();
}

NineSlice::Insets NineSlice::getInsets() const {
    if (m_insets || !m_frame) return m_insets.value_or(Insets());
    Size third{m_frame->sourceSize.width / 3, m_frame->sourceSize.height / 3};
    return {third.width, third.height, third.width, third.height};
}

void NineSlice::setBlend(Blend blend) {
    if (std::exchange(m_blend, blend) != blend) markChanged();
}

void NineSlice::setShader(ShaderState* shader) {
    if (shader == m_shader) return;
    m_shader = shader;
    markChanged();
}

void NineSlice::draw(Canvas& canvas, const Transform& world) {
    Size size = getContentSize();
    if (!m_frame || m_frame->rect.size.width <= 0 || m_frame->rect.size.height <= 0 || size.width <= 0 || size.height <= 0)
        return;
    if (!m_shader && !world.apply(Rect({}, size)).intersects(canvas.visibleRect())) return;

    Insets insets = getInsets();
    Rect visible = m_frame->visibleBox();
    Lines across = linesAlong(insets.left, insets.right, m_frame->sourceSize.width, size.width, visible.minX(), visible.maxX());
    Lines along = linesAlong(insets.bottom, insets.top, m_frame->sourceSize.height, size.height, visible.minY(), visible.maxY());

    Color4 color = premultiplied(displayedColor());
    std::array<Vertex, 16> corners;
    for (size_t i = 0; i < corners.size(); ++i) {
        size_t x = i % 4, y = i / 4;
        Vec2 place = world.apply(Vec2{across.place[x], along.place[y]});
        Vec2 inTexture = m_frame->inTexture({across.share[x], along.share[y]});
        corners[i] = {place.x, place.y, inTexture.x, inTexture.y, color};
    }
    static constexpr auto indices = [] {
        std::array<uint16_t, 9 * 6> indices{};
        size_t next = 0;
        for (uint16_t row = 0; row < 3; ++row)
            for (uint16_t column = 0; column < 3; ++column) {
                auto corner = uint16_t(row * 4 + column);
                for (int step : {0, 1, 4, 4, 1, 5}) indices[next++] = uint16_t(corner + step);
            }
        return indices;
    }();
    canvas.triangles({m_frame->texture, m_shader, m_blend}, corners, indices);
}

}  // namespace engine
