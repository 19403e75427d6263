/*
 * Draws a line as a row of quads that share one frame, and lets the pattern glide along it. `init`
 * turns the node towards the end point and scales the frame to the wanted thickness, `update`
 * moves the phase with time, and `draw` turns phase and length into texture places. Lengths in
 * `m_length` are measured before the node's scale is taken off, so `draw` converts between the
 * two.
 */
#include "game/unopened/ui/lines/CCLineSprite.h"

#include "engine/draw/Canvas.h"
#include "game/ui/lines/CCLineBatchedSprite.h"

using namespace engine;

namespace {

constexpr float fadeLength = 300;
constexpr float shortestFading = 800;

}  // namespace

bool CCLineSprite::init(SpriteFrame* frame, Vec2 start, Vec2 end, float thickness, float speed, bool fades) {
    if (!frame || !frame->texture) return false;
    m_frame = frame;
    m_length = start.distance(end);
    m_speed = speed;
    m_fades = fades && m_length > shortestFading;
    // Zero and negative values count as no thickness, which leaves the scale at 1.
    if (thickness <= std::numeric_limits<float>::min()) thickness = frame->rect.size.height;
    setPosition(start);
    setRotation(rotationAlong(start, end));
    setScale(thickness / frame->rect.size.height);
    scheduleUpdate();
    return true;
}

void CCLineSprite::changeUpdatingSpeed(float speed) {
    if (std::abs(speed - m_speed) >= 0.001f) m_speed = speed;
}

void CCLineSprite::update(float seconds) {
    m_phase += seconds * m_speed / (m_frame->rect.size.width / 2);
    // Keeps the phase in [0, 1), also for a negative speed: -0.25 becomes 0.75. A full turn shifts
    // the picture by half a frame, from one footprint to the next.
    m_phase -= std::floor(m_phase);
    if (m_speed != 0) markChanged();
}

float CCLineSprite::brightnessAt(float distance) const {
    if (!m_fades) return 1;
    // The nearer end decides. On a line of 1000, the brightness is 1 at either end, 0.5 at 150,
    // and 0 from 300 to 700.
    float nearest = std::min(distance, m_length - distance);
    return std::clamp((fadeLength - nearest) / fadeLength, 0.f, 1.f);
}

void CCLineSprite::draw(Canvas& canvas, const Transform& world) {
    Size size = m_frame->rect.size;
    float step = size.width / 2, length = m_length / getScaleX();
    auto count = size_t(std::ceil(length / step));
    if (count == 0) return;
    Color4 color = premultiplied(displayedColor());

    // Each piece shows one footprint's width of the frame; where that begins moves with the phase.
    Vertex* vertex = canvas.quads({m_frame->texture, nullptr, {}}, count);
    for (size_t i = 0; i < count; ++i) {
        float left = float(i) * step, right = std::min(left + step, length);
        for (float y : {0.f, 1.f}) {
            for (float x : {left, right}) {
                Vec2 place = world.apply(Vec2{x, (y - 0.5f) * size.height});
                // At phase 0 a piece shows the right half of the frame, at 0.25 the part from
                // 0.375 to 0.875, so the pattern moves towards the end. A shorter last piece is
                // cut off instead of squeezed.
                Vec2 inTexture = m_frame->inTexture({(1 - m_phase + (x - left) / step) / 2, y});
                float bright = brightnessAt(x * getScaleX());
                // Alpha is dimmed with the colours because they are premultiplied. Adding 0.5
                // rounds to the nearest value.
                auto dimmed = [&](uint8_t channel) { return uint8_t(float(channel) * bright + 0.5f); };
                *vertex++ = {place.x,
                             place.y,
                             inTexture.x,
                             inTexture.y,
                             {dimmed(color.r), dimmed(color.g), dimmed(color.b), dimmed(color.a)}};
            }
        }
    }
}
