#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>
#include <functional>
#include <span>
#include <vector>

namespace engine {

class Texture;
class ShaderState;

/// How a picture mixes with what is under it. Textures hold premultiplied colours.
enum class BlendFactor : uint8_t { Zero, One, SourceColor, OneMinusSourceColor, DestinationColor, OneMinusDestinationColor,
                                   SourceAlpha, OneMinusSourceAlpha, DestinationAlpha, OneMinusDestinationAlpha };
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
    const Texture* texture = nullptr;
    const ShaderState* shader = nullptr;
    Blend blend;

    friend bool operator==(const Material&, const Material&) = default;
};

/// One call to the graphics chip: a run of indices with all that must be set for it.
struct DrawCall {
    Material material;
    uint32_t firstIndex = 0;
    uint32_t indexCount = 0;
    int clip = -1;      // place in the canvas's list of clips, or -1 for none
    int stencil = 0;    // how many masks are in force
    bool drawsMask = false;
};

/// Collects the picture of one frame in drawing order and joins what can be drawn together. Needs no graphics context:
/// a `Renderer` hands the finished picture over, again and again while nothing changes.
class Canvas {
public:
    /// Room for `count` quads, four corners each: lower left, lower right, upper left, upper right. Valid until the next call.
    Vertex* quads(const Material& material, size_t count);
    void triangles(const Material& material, std::span<const Vertex> corners, std::span<const uint16_t> indices);

    /// Nothing outside the rectangle (in screen space) is drawn until the matching pop. Clips narrow each other.
    void pushClip(const Rect& rect);
    void popClip();

    /// Draws only where (or, inverted, where not) `mask` leaves pixels whose alpha is above the threshold. Masks narrow
    /// each other.
    void pushStencil(const std::function<void(Canvas&)>& mask, float alphaThreshold, bool inverted);
    void popStencil();

    /// What can be seen at present: pictures wholly outside need not be handed over.
    const Rect& visibleRect() const { return m_visible; }

    void begin(Size size);

    const std::vector<Vertex>& vertices() const { return m_vertices; }
    const std::vector<uint32_t>& indices() const { return m_indices; }
    const std::vector<DrawCall>& calls() const { return m_calls; }
    const std::vector<Rect>& clips() const { return m_clips; }

private:
    DrawCall& callFor(const Material& material);

    std::vector<Vertex> m_vertices;
    std::vector<uint32_t> m_indices;
    std::vector<DrawCall> m_calls;
    std::vector<Rect> m_clips;
    std::vector<int> m_clipStack;
    std::vector<Rect> m_outerVisible;
    Rect m_visible;
};

}  // namespace engine
