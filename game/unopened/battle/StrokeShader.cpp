/*
 * Prepares the state of the outline shader by setting its four uniforms, whose names must match
 * those in the shader's source.
 */
#include "game/unopened/battle/StrokeShader.h"

using namespace engine;

namespace {

// The shader takes colours as shares from 0 to 1: 255 becomes 1, and 51 becomes 0.2.
std::array<float, 3> sharesOf(Color3 color) { return {color.r / 255.f, color.g / 255.f, color.b / 255.f}; }

}  // namespace

ShaderState* utilShader::getStrokeProgramState(float outlineSize, Color3 outlineColor, Size textureSize, Color3 foregroundColor) {
    auto* state = ShaderState::create({}, "Shaders/stroke.fsh");
    // The caller gets null when the state cannot be made.
    if (!state) return nullptr;
    state->setUniform("outlineSize", outlineSize);
    state->setUniform("outlineColor", sharesOf(outlineColor));
    state->setUniform("textureSize", Vec2{textureSize.width, textureSize.height});
    state->setUniform("foregroundColor", sharesOf(foregroundColor));
    return state;
}
