/*
 * Gathers a frame's corners and indices into two buffers and cuts them into draw calls. Each call
 * copies clip and mask state from `m_next` when it starts, and later pictures join it if their
 * material is equal. Whatever changes that state must therefore clear `m_joins`, or new pictures
 * would be drawn under the old state.
 */
#include "engine/draw/Canvas.h"

namespace engine {

void Canvas::begin(Size size) {
    m_vertexCount = m_indexCount = 0;
    m_calls.clear();
    m_next = {};
    m_joins = false;
    m_clips.clear();
    m_outerClips.clear();
    m_outerVisible.clear();
    m_visible = {{}, size};
    m_size = size;
}

void Canvas::startCall(const Material& material) {
    m_next.material = material;
    m_next.firstIndex = uint32_t(m_indexCount);
    m_calls.push_back(m_next);
    m_joins = true;
}

void Canvas::grow(size_t vertexCount, size_t indexCount) {
    // Resizing may move the buffers, so pointers handed out earlier no longer hold.
    m_vertices.resize(std::max(m_vertexCount + vertexCount, m_vertices.size() * 2));
    m_indices.resize(std::max(m_indexCount + indexCount, m_indices.size() * 2));
}

void Canvas::rectangle(const Material& material, const Transform& world, const Rect& rect, Color4 color) {
    Vertex* corner = quads(material, 1);
    for (float y : {rect.minY(), rect.maxY()})
        for (float x : {rect.minX(), rect.maxX()}) {
            Vec2 place = world.apply(Vec2{x, y});
            *corner++ = {place.x, place.y, 0, 0, premultiplied(color)};
        }
}

void Canvas::triangles(const Material& material, std::span<const Vertex> corners, std::span<const uint16_t> indices) {
    if (indices.empty()) return;
    Room room = take(material, corners.size(), indices.size());
    std::copy(corners.begin(), corners.end(), room.vertices);
    // Indices count from the first of these corners: with 100 corners already stored, index 2
    // becomes 102.
    for (uint16_t index : indices) *room.indices++ = room.firstVertex + index;
}

void Canvas::pushClip(const Rect& rect) {
    float left = std::max(rect.minX(), m_visible.minX()), bottom = std::max(rect.minY(), m_visible.minY());
    float right = std::min(rect.maxX(), m_visible.maxX()), top = std::min(rect.maxY(), m_visible.maxY());
    m_outerVisible.push_back(m_visible);
    m_outerClips.push_back(m_next.clip);
    // Rectangles that do not meet would give a negative size: 0 to 100 against 120 to 150 gives
    // -20, held at 0.
    m_visible = {left, bottom, std::max(right - left, 0.f), std::max(top - bottom, 0.f)};
    m_next.clip = int(m_clips.size());
    // Clips stay listed after their pop, because recorded calls refer to them by place.
    m_clips.push_back(m_visible);
    m_joins = false;
}

void Canvas::popClip() {
    m_visible = m_outerVisible.back();
    m_outerVisible.pop_back();
    m_next.clip = m_outerClips.back();
    m_outerClips.pop_back();
    m_joins = false;
}

void Canvas::stepEverywhere(MaskStep step) {
    m_next.step = step;
    m_next.alphaThreshold = -1;
    m_joins = false;
    // Larger than the screen, so that no rounding spares its edge; clips still hold.
    rectangle({}, {}, {-m_size.width, -m_size.height, 3 * m_size.width, 3 * m_size.height}, {});
    m_next.step = MaskStep::Inside;
    m_joins = false;
}

void Canvas::pushStencil(const std::function<void(Canvas&)>& mask, float alphaThreshold, bool inverted) {
    if (m_next.step != MaskStep::Inside) return;
    // Inverted, all pixels count as covered first, and the mask's own are taken out again.
    if (inverted) {
        stepEverywhere(MaskStep::Raise);
        ++m_next.masks;
    }
    // With n masks in force, raising touches only pixels at n, so overlapping shapes count once.
    // Inverted, all went to n + 1 and the mask's pixels drop back to n. Either way drawing goes on
    // at n + 1.
    m_next.step = inverted ? MaskStep::Lower : MaskStep::Raise;
    m_next.alphaThreshold = alphaThreshold;
    m_joins = false;
    mask(*this);
    m_next.step = MaskStep::Inside;
    m_joins = false;
    if (!inverted) ++m_next.masks;
}

void Canvas::popStencil() {
    if (m_next.step != MaskStep::Inside) return;
    // Must be recorded before the count drops, since it has to match the pixels still at the
    // higher number.
    stepEverywhere(MaskStep::Lower);
    --m_next.masks;
}

}  // namespace engine
