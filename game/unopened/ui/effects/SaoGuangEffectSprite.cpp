/*
 * Draws a picture through a shader that dims everything outside a moving band. The sprite's frame
 * may be part of a larger texture, so `create` gives the shader the frame's lower left corner and
 * its direction across, from which each pixel's distance from the left edge is found.
 */
#include "game/unopened/ui/effects/SaoGuangEffectSprite.h"

using namespace engine;

namespace {

// Lengths are in pixels of the picture. The band rests a while beyond the right edge.
constexpr std::string_view fragment = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
varying vec4 v_color;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform float u_time;
uniform vec2 start;
uniform vec2 across;
uniform float totalW;
const float speed = 400.0;
const float radius = 20.0;
void main() {
    float center = mod(u_time * speed, totalW * 1.5 + 2.0 * radius) - radius;
    float distance = abs(dot(v_texCoord - start, across) - center);
    gl_FragColor = v_color * texture2D(u_texture, v_texCoord) * sqrt(max(radius - distance, 0.0) / radius);
}
)";

}  // namespace

SaoGuangEffectSprite* SaoGuangEffectSprite::create(SpriteFrame* frame) {
    if (!frame || !frame->texture) return nullptr;
    Vec2 start = frame->inTexture({0, 1}), across = frame->inTexture({1, 1}) - start;
    float width = frame->rect.size.width, length = across.length();

    auto* shader = ShaderState::fromSource("glint", {}, fragment);
    shader->setUniform("start", start);
    // Scaled so that the dot product in the shader gives pixels. For a frame 200 wide that spans
    // 0.5 of the texture, the factor is 800 and the vector 400 long; halfway, 0.25 * 400 gives
    // 100.
    shader->setUniform("across", across * (width / (length * length)));
    // At a width of 200 the band's centre runs from -20 to 320 and starts again, every 340 / 400 =
    // 0.85 seconds.
    shader->setUniform("totalW", width);

    auto* sprite = make<SaoGuangEffectSprite>();
    sprite->setFrame(frame);
    sprite->setShader(shader);
    return sprite;
}
