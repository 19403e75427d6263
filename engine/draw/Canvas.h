#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>
#include <functional>
#include <span>
#include <utility>
#include <vector>

namespace engine {

class Texture;
class ShaderState;
class SpriteBatch;

/// What a colour is multiplied by before it is added to another.
enum class BlendFactor : uint8_t {
    Zero,
    One,
    SourceColor,
    OneMinusSourceColor,
    DestinationColor,
    OneMinusDestinationColor,
    SourceAlpha,
    OneMinusSourceAlpha,
    DestinationAlpha,
    OneMinusDestinationAlpha
};
/// How a picture mixes with what is under it. Textures hold premultiplied colours.
struct Blend {
    BlendFactor source = BlendFactor::One;
    BlendFactor destination = BlendFactor::OneMinusSourceAlpha;

    friend bool operator==(const Blend&, const Blend&) = default;
    static constexpr Blend normal() { return {}; }
    static constexpr Blend additive() { return {BlendFactor::One, BlendFactor::One}; }
};

/// A corner as the graphics chip takes it: place on the screen, place in the texture (0 to 1, from its upper left corner),
/// premultiplied colour.
struct Vertex {
    float x, y;
    float u, v;
    Color4 color;
};

/// What pictures must share to be drawn in one call. Without texture they are plain colour, without shader the usual one.
struct Material {
    Texture* texture = nullptr;
    ShaderState* shader = nullptr;
    Blend blend;

    friend bool operator==(const Material&, const Material&) = default;
};

/// Turns a colour into what textures hold.
inline Color4 premultiplied(Color4 color) { return color.a == 255 ? color : tinted(color, {color.a, color.a, color.a}); }

/// What a draw call does with the masks: draw within them, or add or take away one without drawing anything.
enum class MaskStep : uint8_t { Inside, Raise, Lower };

/// One call to the graphics chip: a run of indices with all that must be set for it.
struct DrawCall {
    Material material;
    uint32_t firstIndex = 0;
    uint32_t indexCount = 0;
    int clip = -1;  // place in the canvas's list of clips, or -1 for none
    // Only pixels that lie in just so many masks are touched. `Raise` and `Lower` change the number for them.
    int masks = 0;
    MaskStep step = MaskStep::Inside;
    float alphaThreshold = -1;  // for `Raise` and `Lower`: pixels of no higher alpha do not count
};

/// Collects the picture of one frame in drawing order and joins what can be drawn together. Needs no graphics context:
/// a `Renderer` hands the finished picture over, again and again while nothing changes.
class Canvas {
public:
    /// Makes room for `count` quads, four corners each: lower left, lower right, upper left, upper right. All of it must be
    /// filled, before the next call.
    Vertex* quads(const Material& material, size_t count);
    /// Draws a rectangle in the space from which `world` leads to the screen. The colour is not premultiplied yet.
    void rectangle(const Material& material, const Transform& world, const Rect& rect, Color4 color);
    void triangles(const Material& material, std::span<const Vertex> corners, std::span<const uint16_t> indices);

    /// Cuts off all that is drawn outside the rectangle (in screen space) until the matching pop. Clips narrow each other.
    void pushClip(const Rect& rect);
    void popClip();

    /// Draws only where (or, inverted, where not) `mask` leaves pixels whose alpha is above the threshold; below 0, all that
    /// it covers counts. Masks narrow each other. A mask within a mask's own picture is left out.
    void pushStencil(const std::function<void(Canvas&)>& mask, float alphaThreshold, bool inverted);
    void popStencil();

    /// The batch whose children are being drawn, or null: it lends them its texture and blend.
    const SpriteBatch* batch() const { return m_batch; }
    const SpriteBatch* exchangeBatch(const SpriteBatch* batch) { return std::exchange(m_batch, batch); }

    /// What can be seen at present: pictures wholly outside need not be handed over.
    const Rect& visibleRect() const { return m_visible; }
    /// Whether anything can be seen that reaches so far from its centre to each side.
    bool isVisible(Vec2 center, Vec2 reach) const {
        return std::abs(center.x - m_visible.midX()) <= reach.x + m_visible.size.width / 2 &&
               std::abs(center.y - m_visible.midY()) <= reach.y + m_visible.size.height / 2;
    }

    /// Starts a new picture.
    void begin(Size size);

    std::span<const Vertex> vertices() const { return {m_vertices.data(), m_vertexCount}; }
    std::span<const uint32_t> indices() const { return {m_indices.data(), m_indexCount}; }
    const std::vector<DrawCall>& calls() const { return m_calls; }
    const std::vector<Rect>& clips() const { return m_clips; }

private:
    struct Room {
        Vertex* vertices;
        uint32_t* indices;
        uint32_t firstVertex;
    };
    Room take(const Material& material, size_t vertexCount, size_t indexCount) {
        if (!m_joins || m_calls.back().material != material) startCall(material);
        m_calls.back().indexCount += uint32_t(indexCount);
        if (m_vertexCount + vertexCount > m_vertices.size() || m_indexCount + indexCount > m_indices.size())
            grow(vertexCount, indexCount);
        Room room{&m_vertices[m_vertexCount], &m_indices[m_indexCount], uint32_t(m_vertexCount)};
        m_vertexCount += vertexCount;
        m_indexCount += indexCount;
        return room;
    }
    void startCall(const Material& material);
    void grow(size_t vertexCount, size_t indexCount);
    void stepEverywhere(MaskStep step);

    // Only their beginning is in use. They never shrink: clearing new room in every frame would cost more than filling it.
    std::vector<Vertex> m_vertices;
    std::vector<uint32_t> m_indices;
    size_t m_vertexCount = 0;
    size_t m_indexCount = 0;

    std::vector<DrawCall> m_calls;
    DrawCall m_next;       // what the next call takes over, its material apart
    bool m_joins = false;  // whether the next picture may go into the last call
    std::vector<Rect> m_clips;
    std::vector<int> m_outerClips;
    std::vector<Rect> m_outerVisible;
    Rect m_visible;
    Size m_size;
    const SpriteBatch* m_batch = nullptr;
};

// In the header, since it runs for every picture in every frame that moves.
inline Vertex* Canvas::quads(const Material& material, size_t count) {
    Room room = take(material, count * 4, count * 6);
    uint32_t corner = room.firstVertex;
    for (uint32_t *index = room.indices, *end = index + count * 6; index != end; index += 6, corner += 4) {
        index[0] = corner;
        index[1] = index[4] = corner + 1;
        index[2] = index[3] = corner + 2;
        index[5] = corner + 3;
    }
    return room.vertices;
}

}  // namespace engine
