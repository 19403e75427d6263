#pragma once

#include "engine/draw/Sprite.h"

#include <string_view>

/// A picture whose colours are turned about the colour wheel; greys stay as they are.
class CCSpriteWithHue : public engine::Sprite {
public:
    /// Null when the picture or the shader is missing.
    static CCSpriteWithHue* create(std::string_view file);
    static CCSpriteWithHue* create(engine::Texture* texture) { return engine::makeInitialised<CCSpriteWithHue>(texture); }
    bool init(engine::Texture* texture);

    /// Turns all colours by an angle in radians.
    void setHue(float hue);
    float getHue() const { return m_hue; }

private:
    void draw(engine::Canvas& canvas, const engine::Transform& world) override;
    bool initShader();
    void updateColorMatrix();
    void updateAlpha();
    float alpha() const { return float(displayedColor().a) / 255; }

    float m_hue = 0;
    engine::Ref<engine::ShaderState> m_hueShader;
};
