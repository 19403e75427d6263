#include "engine/draw/Canvas.h"

namespace engine {

void Canvas::begin(Size size) {
    m_vertices.clear();
    m_indices.clear();
    m_calls.clear();
    m_clips.clear();
    m_clipStack.clear();
    m_visible = {{}, size};
}

DrawCall& Canvas::callFor(const Material& material) {
    int clip = m_clipStack.empty() ? -1 : m_clipStack.back();
    if (m_calls.empty() || m_calls.back().material != material || m_calls.back().clip != clip)
        m_calls.push_back({material, uint32_t(m_indices.size()), 0, clip});
    return m_calls.back();
}

Vertex* Canvas::quads(const Material& material, size_t count) {
    auto& call = callFor(material);
    auto first = uint32_t(m_vertices.size());
    m_vertices.resize(first + count * 4);
    for (size_t i = 0; i < count; ++i) {
        uint32_t corner = first + uint32_t(i) * 4;
        m_indices.insert(m_indices.end(), {corner, corner + 1, corner + 2, corner + 2, corner + 1, corner + 3});
    }
    call.indexCount += uint32_t(count) * 6;
    return &m_vertices[first];
}

void Canvas::triangles(const Material& material, std::span<const Vertex> corners, std::span<const uint16_t> indices) {
    auto& call = callFor(material);
    auto first = uint32_t(m_vertices.size());
    m_vertices.insert(m_vertices.end(), corners.begin(), corners.end());
    for (uint16_t index : indices) m_indices.push_back(first + index);
    call.indexCount += uint32_t(indices.size());
}

void Canvas::pushClip(const Rect& rect) {
    float left = std::max(rect.minX(), m_visible.minX()), bottom = std::max(rect.minY(), m_visible.minY());
    float right = std::min(rect.maxX(), m_visible.maxX()), top = std::min(rect.maxY(), m_visible.maxY());
    m_outerVisible.push_back(m_visible);
    m_visible = {left, bottom, std::max(right - left, 0.f), std::max(top - bottom, 0.f)};
    m_clipStack.push_back(int(m_clips.size()));
    m_clips.push_back(m_visible);
}

void Canvas::popClip() {
    m_visible = m_outerVisible.back();
    m_outerVisible.pop_back();
    m_clipStack.pop_back();
}

}  // namespace engine
