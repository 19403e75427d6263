/*
 * Draws a picture as a grid of three by three cells. For each axis, linesAlong turns the insets
 * and the visible part of the picture into four lines, each with a place in the node and a share
 * of the texture. Crossing the two sets gives 16 corners, which one canvas call joins into 18
 * triangles. The setters only store values; the lines are worked out again at each draw.
 */
#include "engine/draw/NineSlice.h"

#include "engine/draw/Stretching.h"

namespace engine {

namespace {

/// The four lines that part a picture along one axis: where they lie in the node, and as shares of the picture's visible part.
struct Lines {
    std::array<float, 4> place;
    std::array<float, 4> share;
};

/// A picture along one axis: its insets, its whole length and what is there of it.
struct Side {
    float firstInset, lastInset, length;
    Span visible;
};

Lines linesAlong(const Side& picture, float length) {
    // Too short for both corners, they shrink alike.
    float insets = picture.firstInset + picture.lastInset;
    // Insets of 30 and 30 in a length of 40 give a factor of 2/3: both corners become 20 long and
    // nothing is left for the middle.
    float corners = insets > length && insets > 0 ? length / insets : 1;
    const StretchLines from{0, picture.firstInset, picture.length - picture.lastInset, picture.length};
    const StretchLines to{0, picture.firstInset * corners, length - picture.lastInset * corners, length};

    Lines lines;
    for (size_t i = 0; i < 4; ++i) {
        // The picture may be trimmed, so the line is taken at the nearest point of the visible
        // part, and only then carried over to the stretched length. The share is counted from the
        // visible part's start, because the texture holds nothing beyond it.
        float line = picture.visible.nearest(from[i]);
        lines.place[i] = stretched(line, from, to);
        lines.share[i] = (line - picture.visible.start) / (picture.visible.end - picture.visible.start);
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
    if (change(m_frame, frame) && frame && getContentSize() == Size()) setContentSize(frame->sourceSize);
}

void NineSlice::setInsets(Insets insets) { change(m_insets, insets); }

NineSlice::Insets NineSlice::getInsets() const {
    // Insets that were set win, even without a frame; with neither, all are 0. The thirds are not
    // stored, so they follow a change of frame: a picture of 90 by 60 gives 30 left and right, 20
    // top and bottom.
    if (m_insets || !m_frame) return m_insets.value_or(Insets());
    Size third{m_frame->sourceSize.width / 3, m_frame->sourceSize.height / 3};
    return {third.width, third.height, third.width, third.height};
}

void NineSlice::setBlend(Blend blend) { change(m_blend, blend); }

void NineSlice::setShader(ShaderState* shader) { change(m_shader, shader); }

void NineSlice::draw(Canvas& canvas, const Transform& world) {
    Size size = getContentSize();
    if (!m_frame || m_frame->rect.size.width <= 0 || m_frame->rect.size.height <= 0 || size.width <= 0 || size.height <= 0)
        return;
    // Leaving out what lies off the visible area applies only without a shader; a slice that has
    // one is passed on wherever it lies.
    if (!m_shader && !world.apply(Rect({}, size)).intersects(canvas.visibleRect())) return;

    Insets insets = getInsets();
    Rect visible = m_frame->visibleBox();
    auto [sourceWidth, sourceHeight] = m_frame->sourceSize;
    Lines across = linesAlong({insets.left, insets.right, sourceWidth, {visible.minX(), visible.maxX()}}, size.width);
    // The bottom inset comes first, as the lines run from the lowest y upwards.
    Lines along = linesAlong({insets.bottom, insets.top, sourceHeight, {visible.minY(), visible.maxY()}}, size.height);

    Color4 color = premultiplied(displayedColor());
    std::array<Vertex, 16> corners;
    for (size_t i = 0; i < corners.size(); ++i) {
        // Corners go row by row, four to a row: corner 6 has x 2 and y 1.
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
                // Two triangles for each cell; a step of 4 leads to the same column in the next
                // row. The cell at row 1, column 2 starts at corner 6 and gives 6 7 10 and 10 7
                // 11.
                for (int step : {0, 1, 4, 4, 1, 5}) indices[next++] = uint16_t(corner + step);
            }
        return indices;
    }();
    canvas.triangles({m_frame->texture, m_shader, m_blend}, corners, indices);
}

}  // namespace engine
