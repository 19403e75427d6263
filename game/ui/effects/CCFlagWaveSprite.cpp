#include "game/ui/effects/CCFlagWaveSprite.h"

using namespace engine;

namespace {

constexpr int strips = 16;
constexpr float waves = 7;       // radians from the pole to the free end
constexpr float height = 0.09f;  // of the wave at the free end, as a share of the flag's height
constexpr float droop = 0.12f;   // of the free end, likewise
constexpr float radiansPerSecond = 10;
constexpr float turn = 2 * std::numbers::pi_v<float>;

}  // namespace

CCFlagWaveSprite* CCFlagWaveSprite::create(SpriteFrame* frame) {
    if (!frame) return nullptr;
    auto* flag = make<CCFlagWaveSprite>();
    flag->setFrame(frame);
    return flag;
}

void CCFlagWaveSprite::update(float seconds) {
    m_phase = std::fmod(m_phase + seconds * radiansPerSecond, turn);
    markChanged();
}

void CCFlagWaveSprite::draw(Canvas& canvas, const Transform& world) {
    auto* frame = getFrame();
    if (!frame || !frame->texture) return;
    Size size = getContentSize();
    Color4 color = premultiplied(displayedColor());

    // One strip's right edge is the next one's left.
    Vertex* vertex = canvas.quads({frame->texture, getShader(), getBlend()}, strips);
    for (int strip = 0; strip < strips; ++strip) {
        for (float y : {0.f, 1.f}) {
            for (int edge : {strip, strip + 1}) {
                float x = float(edge) / strips;
                float lift = (std::cos(waves * x - m_phase) * height - droop * x) * x * size.height;
                Vec2 place = world.apply(Vec2{(isFlipX() ? 1 - x : x) * size.width, y * size.height + lift});
                Vec2 inTexture = frame->inTexture({x, isFlipY() ? 1 - y : y});
                *vertex++ = {place.x, place.y, inTexture.x, inTexture.y, color};
            }
        }
    }
}
