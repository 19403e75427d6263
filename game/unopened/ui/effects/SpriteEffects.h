#pragma once

#include "engine/draw/Sprite.h"

#include <string_view>

namespace SpriteEffects {

/// Another way to draw a picture: a shader with its values. Each `create` returns null when its shader's file is missing.
///
///     effect->setTarget(sprite);
///     sprite->setShader(effect->getShader());
class Effect : public engine::Object {
public:
    /// Tells the shader what it must know of the picture.
    virtual void setTarget(engine::Sprite*) {}
    engine::ShaderState* getShader() const { return m_shader; }

protected:
    bool initGLProgramState(std::string_view fragmentFile);
    /// Does nothing while there is no shader.
    void setUniform(std::string_view name, std::initializer_list<float> values);
    bool initOutline(std::string_view fragmentFile, std::initializer_list<float> color);

private:
    engine::Ref<engine::ShaderState> m_shader;
};

/// Out of focus. New values count from the next `setTarget` on.
class EffectBlur : public Effect {
public:
    static EffectBlur* create(float radius, float sampleNum) { return engine::makeInitialised<EffectBlur>(radius, sampleNum); }
    bool init(float radius, float sampleNum);

    void setTarget(engine::Sprite* sprite) override;
    void setBlurRadius(float radius) { m_radius = radius; }
    void setBlurSampleNum(float sampleNum) { m_sampleNum = sampleNum; }

private:
    float m_radius = 0, m_sampleNum = 0;
};

/// A sharp white line around the shape.
class EffectOutline : public Effect {
public:
    static EffectOutline* create() { return engine::makeInitialised<EffectOutline>(); }
    bool init() { return initOutline("Shaders/example_Outline.fsh", {1, 1, 1}); }
};

/// A soft red line around the shape.
class EffectOutline2 : public Effect {
public:
    static EffectOutline2* create() { return engine::makeInitialised<EffectOutline2>(); }
    bool init() { return initOutline("Shaders/example_Outline2.fsh", {1, 0.2f, 0.3f}); }
};

/// Lit by a lamp, with the relief that a second picture describes.
class EffectNormalMapped : public Effect {
public:
    static EffectNormalMapped* create() { return engine::makeInitialised<EffectNormalMapped>(); }
    bool init() { return initGLProgramState("Shaders3D/Normal.frag"); }
    /// False when there is no such picture.
    bool initNormalMap(std::string_view file);

    void setTarget(engine::Sprite* sprite) override;
    /// Sets how steep the relief is.
    void setKBump(float bump);
    /// Sets where the light is in the picture's own space, and how far in front of it.
    void setLightPos(engine::Vec2 place, float distance);
    void setLightColor(engine::Color3 color);

private:
    float m_bump = 2;
};

}  // namespace SpriteEffects
