#pragma once

#include "engine/widgets/Label.h"

#include <string_view>

/// A label in a bitmap font, whose font size is a matter of scale.
class CCLabelQoBMFont : public engine::Label {
public:
    static CCLabelQoBMFont* create(std::string_view text = {}, float size = 24);
    static CCLabelQoBMFont* create(std::string_view text, std::string_view fontFile, float width = 0,
                                   engine::HorizontalAlignment alignment = engine::HorizontalAlignment::Left);
    CCLabelQoBMFont();

    /// Shows when the scale is set next.
    void setSystemFontSize(float size) { m_size = size; }

    // The scale without the font size's share
    using engine::Label::setScale;
    void setScale(float scale);
    void setScaleX(float scale) { m_ownScale.x = scale; }  // shows with `setScale` only
    void setScaleY(float scale);
    float getScale() const;
    float getScaleX() const { return m_ownScale.x; }
    float getScaleY() const { return m_ownScale.y; }

    // Nothing in the game calls these.
    // What the picture is really scaled by
    float getOriginScaleX() const { return Label::getScaleX(); }
    float getOriginScaleY() const { return Label::getScaleY(); }

private:
    float m_size = 24;
    engine::Vec2 m_ownScale{1, 1};
};
