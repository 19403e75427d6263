#pragma once

#include "engine/draw/Sprite.h"

#include <array>
#include <string_view>

/// A picture whose colours are mixed anew: brighter, paler, of another hue.
class FilterSprite : public engine::Sprite {
public:
    using Matrix = std::array<float, 16>;  // column by column: what red, green, blue and opacity turn into

    static FilterSprite* create() { return engine::make<FilterSprite>(); }
    /// Null when there is no such picture.
    static FilterSprite* create(std::string_view file);
    static FilterSprite* create(std::string_view file, const engine::Rect& part);
    static FilterSprite* createWithSpriteFrame(engine::SpriteFrame* frame);
    static FilterSprite* createWithSpriteFrameName(std::string_view name);
    FilterSprite();

    /// Brightness 0, contrast 1 and saturation 1 leave the picture as it is.
    void setParam(engine::Color3 color, float brightness, float contrast, float saturation);
    void setFilterMat(const Matrix& matrix);

private:
    engine::Ref<engine::ShaderState> m_filter;
};
