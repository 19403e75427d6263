#include "engine/draw/ProgressTimer.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Stretching.h"

#include <array>
#include <cmath>
#include <numbers>
#include <span>

namespace engine {

namespace {

constexpr size_t mostCorners = 7;  // centre, top, the picture's own four and the hand
constexpr std::array<uint16_t, 3 * (mostCorners - 2)> fan{0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};

/// The corners of a part. They ask for no memory, since progress is drawn in every frame that moves.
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

bool isRound(ProgressWay way) { return way == ProgressWay::Clockwise || way == ProgressWay::CounterClockwise; }
bool isUpright(ProgressWay way) { return way == ProgressWay::BottomToTop || way == ProgressWay::TopToBottom; }

/// The share of a bar's length that has been reached: where it starts and where it ends.
Span shownLength(ProgressWay way, float progress) {
    bool fromEnd = way == ProgressWay::RightToLeft || way == ProgressWay::TopToBottom;
    return fromEnd ? Span{1 - progress, 1} : Span{0, progress};
}

/// A line across a bar, as shares of the bar's length and of its picture's.
struct Cut {
    float inBar, inPicture;
};

/// The lines that part the shown length into the bar's two ends and its middle. The ends, each half as long as the bar is
/// thick, keep the picture's shape however long the bar is stretched. Bar and picture lie along their width.
std::array<Cut, 4> cutsOf(Span shown, Size bar, Size picture) {
    auto linesOf = [](Size size) {
        float end = std::min(size.height / 2 / size.width, 0.5f);
        return StretchLines{0, end, 1 - end, 1};
    };
    auto inBar = linesOf(bar), inPicture = linesOf(picture);
    std::array<Cut, 4> cuts;
    for (size_t i = 0; i < cuts.size(); ++i) {
        float place = shown.nearest(inBar[i]);
        cuts[i] = {place, stretched(place, inBar, inPicture)};
    }
    return cuts;
}

}  // namespace

ProgressTimer* ProgressTimer::create(SpriteFrame* frame, ProgressWay way) {
    auto* timer = make<ProgressTimer>();
    timer->setFrame(frame);
    timer->setWay(way);
    return timer;
}

void ProgressTimer::setFrame(SpriteFrame* frame) {
    if (change(m_frame, frame)) setContentSize(frame ? frame->sourceSize : Size());
}

void ProgressTimer::setWay(ProgressWay way) { change(m_way, way); }

void ProgressTimer::setPercentage(float percent) { change(m_percentage, std::clamp(percent, 0.f, 100.f)); }

void ProgressTimer::draw(Canvas& canvas, const Transform& world) {
    if (!m_frame || !(m_percentage > 0)) return;
    Rect box = m_frame->visibleBox();
    Size size = getContentSize(), source = m_frame->sourceSize;
    if (box.size.width <= 0 || box.size.height <= 0 || size.width <= 0 || size.height <= 0) return;

    Size stretch{size.width / source.width, size.height / source.height};
    Transform stretched = world * Transform{stretch.width, 0, 0, stretch.height, 0, 0};
    isRound(m_way) ? drawRound(canvas, stretched) : drawStraight(canvas, stretched, stretch);
}

void ProgressTimer::drawRound(Canvas& canvas, const Transform& stretched) {
    Outline<Vertex> corners;
    for (Vec2 share : sweptPart(m_percentage / 100, m_frame->visibleBox().size, m_way == ProgressWay::Clockwise))
        corners.add(cornerAt(stretched, share, share));
    canvas.triangles({m_frame->texture, nullptr, {}}, corners, std::span(fan).first(3 * (corners.size() - 2)));
}

void ProgressTimer::drawStraight(Canvas& canvas, const Transform& stretched, Size stretch) {
    Size picture = m_frame->visibleBox().size, bar{picture.width * stretch.width, picture.height * stretch.height};
    bool upright = isUpright(m_way);
    auto shown = shownLength(m_way, m_percentage / 100);
    auto cuts = upright ? cutsOf(shown, {bar.height, bar.width}, {picture.height, picture.width}) : cutsOf(shown, bar, picture);

    std::array<Vertex, 2 * std::tuple_size_v<decltype(cuts)>> corners;
    for (size_t i = 0; i < corners.size(); ++i) {
        auto [inBar, inPicture] = cuts[i / 2];
        auto side = float(i % 2);
        corners[i] = upright ? cornerAt(stretched, {side, inBar}, {side, inPicture})
                             : cornerAt(stretched, {inBar, side}, {inPicture, side});
    }
    static constexpr std::array<uint16_t, 18> indices{0, 1, 2, 2, 1, 3, 2, 3, 4, 4, 3, 5, 4, 5, 6, 6, 5, 7};
    canvas.triangles({m_frame->texture, nullptr, {}}, corners, indices);
}

Vertex ProgressTimer::cornerAt(const Transform& stretched, Vec2 inBar, Vec2 inPicture) const {
    Rect box = m_frame->visibleBox();
    Vec2 place = stretched.apply(box.origin + Vec2{inBar.x * box.size.width, inBar.y * box.size.height});
    Vec2 inTexture = m_frame->inTexture(inPicture);
    return {place.x, place.y, inTexture.x, inTexture.y, premultiplied(displayedColor())};
}

}  // namespace engine
