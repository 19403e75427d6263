#include "engine/draw/ProgressTimer.h"

#include "engine/draw/Canvas.h"

#include <array>
#include <numbers>
#include <span>

namespace engine {

namespace {

constexpr size_t mostCorners = 7;  // centre, top, the picture's own four and the hand
constexpr std::array<uint16_t, 3 * (mostCorners - 2)> fan{0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};

/// The corners of a part, held in place: progress is drawn in every frame that moves.
template <class Corner>
class Outline {
public:
    Outline(std::initializer_list<Corner> corners = {}) : m_count(corners.size()) {
        std::ranges::copy(corners, m_corners.begin());
    }
    void add(const Corner& corner) { m_corners[m_count++] = corner; }
    Corner* begin() { return m_corners.data(); }
    Corner* end() { return begin() + m_count; }
    size_t size() const { return m_count; }

private:
    std::array<Corner, mostCorners> m_corners;
    size_t m_count;
};

/// The corners, as shares of the picture, of the part that a hand has swept on its way round from the top. The first is the
/// centre.
Outline<Vec2> sweptPart(float progress, Size size, bool clockwise) {
    constexpr float turn = 2 * std::numbers::pi_v<float>;
    float angle = turn * progress, toCorner = std::atan2(size.width, size.height);
    Outline<Vec2> corners{{0.5f, 0.5f}, {0.5f, 1}};
    for (auto [at, corner] : {std::pair{toCorner, Vec2{1, 1}},
                              {turn / 2 - toCorner, Vec2{1, 0}},
                              {turn / 2 + toCorner, Vec2{0, 0}},
                              {turn - toCorner, Vec2{0, 1}}})
        if (at < angle) corners.add(corner);

    Vec2 hand{std::sin(angle) / size.width, std::cos(angle) / size.height};
    corners.add(Vec2{0.5f, 0.5f} + hand * (0.5f / std::max(std::abs(hand.x), std::abs(hand.y))));
    if (!clockwise)
        for (auto& corner : corners) corner.x = 1 - corner.x;
    return corners;
}

Outline<Vec2> shownPart(ProgressWay way, float progress, Size size) {
    Rect part{0, 0, 1, 1};
    switch (way) {
        case ProgressWay::LeftToRight: part.size.width = progress; break;
        case ProgressWay::RightToLeft: part = {1 - progress, 0, progress, 1}; break;
        case ProgressWay::BottomToTop: part.size.height = progress; break;
        case ProgressWay::TopToBottom: part = {0, 1 - progress, 1, progress}; break;
        case ProgressWay::Clockwise: return sweptPart(progress, size, true);
        case ProgressWay::CounterClockwise: return sweptPart(progress, size, false);
    }
    return {{part.minX(), part.minY()}, {part.maxX(), part.minY()}, {part.maxX(), part.maxY()}, {part.minX(), part.maxY()}};
}

}  // namespace

ProgressTimer* ProgressTimer::create(SpriteFrame* frame, ProgressWay way) {
    auto* timer = make<ProgressTimer>();
    timer->setFrame(frame);
    timer->setWay(way);
    return timer;
}

void ProgressTimer::setFrame(SpriteFrame* frame) {
    if (frame == m_frame) return;
    m_frame = frame;
    setContentSize(frame ? frame->sourceSize : Size());
    markChanged();
}

void ProgressTimer::setWay(ProgressWay way) {
    if (std::exchange(m_way, way) != way) markChanged();
}

void ProgressTimer::setPercentage(float percent) {
    float held = std::clamp(percent, 0.f, 100.f);
    if (std::exchange(m_percentage, held) != held) markChanged();
}

void ProgressTimer::draw(Canvas& canvas, const Transform& world) {
    if (!m_frame || !(m_percentage > 0)) return;
    Rect box = m_frame->visibleBox();
    if (box.size.width <= 0 || box.size.height <= 0) return;

    Size size = getContentSize(), source = m_frame->sourceSize;
    Transform stretched = world * Transform{size.width / source.width, 0, 0, size.height / source.height, 0, 0};
    Color4 color = premultiplied(displayedColor());
    Outline<Vertex> corners;
    for (Vec2 share : shownPart(m_way, m_percentage / 100, box.size)) {
        Vec2 place = stretched.apply(box.origin + Vec2{share.x * box.size.width, share.y * box.size.height});
        Vec2 inTexture = m_frame->inTexture(share);
        corners.add({place.x, place.y, inTexture.x, inTexture.y, color});
    }
    canvas.triangles({m_frame->texture, nullptr, {}}, corners, std::span(fan).first(3 * (corners.size() - 2)));
}

}  // namespace engine
