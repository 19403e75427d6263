/*
 * Loads fragment shaders and fills in their values. An effect has a single shader state, so
 * calling `setTarget` for a second sprite replaces the values the first one draws with. Values
 * that depend on the picture, such as its size, are sent by `setTarget`, which therefore has to be
 * called again when they change.
 */
#include "game/unopened/ui/effects/SpriteEffects.h"

#include "engine/draw/TextureCache.h"

using namespace engine;

namespace SpriteEffects {

bool Effect::initGLProgramState(std::string_view fragmentFile) {
    m_shader = ShaderState::create({}, fragmentFile);
    return m_shader != nullptr;
}

void Effect::setUniform(std::string_view name, std::initializer_list<float> values) {
    if (m_shader) m_shader->setUniform(name, std::span(values));
}

bool Effect::initOutline(std::string_view fragmentFile, std::initializer_list<float> color) {
    // The shader must exist before the values are set, since `setUniform` drops them without one.
    if (!initGLProgramState(fragmentFile)) return false;
    setUniform("u_outlineColor", color);
    setUniform("u_radius", {0.0001f});
    setUniform("u_threshold", {0.5f});
    return true;
}

bool EffectBlur::init(float radius, float sampleNum) {
    // These two only store the numbers, so they can come before the shader is loaded; `setTarget`
    // sends them.
    setBlurRadius(radius);
    setBlurSampleNum(sampleNum);
    return initGLProgramState("Shaders/example_Blur.fsh");
}

void EffectBlur::setTarget(Sprite* sprite) {
    // Without a texture the resolution keeps its earlier value, while radius and sample count are
    // still sent.
    if (auto* texture = sprite->getTexture()) setUniform("resolution", {texture->getSize().width, texture->getSize().height});
    setUniform("blurRadius", {m_radius});
    setUniform("sampleNum", {m_sampleNum});
}

bool EffectNormalMapped::initNormalMap(std::string_view file) {
    auto* relief = TextureCache::shared().get(file);
    if (getShader()) getShader()->setTexture("u_normalMap", relief);
    return relief != nullptr;
}

void EffectNormalMapped::setTarget(Sprite* sprite) {
    // Sends the stored bump again, so the default of 2 reaches the shader even if nobody has set
    // another.
    setKBump(m_bump);
    setUniform("u_contentSize", {sprite->getContentSize().width, sprite->getContentSize().height});
}

void EffectNormalMapped::setKBump(float bump) {
    m_bump = bump;
    setUniform("u_kBump", {bump});
}

void EffectNormalMapped::setLightPos(Vec2 place, float distance) {
    setUniform("u_lightPosInLocalSpace", {place.x, place.y, distance, 1});
}

void EffectNormalMapped::setLightColor(Color3 color) {
    // Channels go from 0 to 255 here and from 0 to 1 in the shader: 51 becomes 0.2.
    setUniform("u_diffuseL", {float(color.r) / 255, float(color.g) / 255, float(color.b) / 255});
}

}  // namespace SpriteEffects
