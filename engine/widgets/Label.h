#pragma once

#include "engine/widgets/TextWidget.h"

#include <string>
#include <string_view>

namespace engine {

/// A text. The font is a system font's name, a font file or a bitmap font (".fnt"); all can be exchanged while it is shown.
///
/// Its size is right at once, on or off the tree. Setting the text it already has costs nothing.
class Label : public TextWidget {
public:
    static Label* create(std::string_view text = {}, float fontSize = 24) { return create(text, "Helvetica", fontSize); }
    static Label* create(std::string_view text, std::string_view font, float fontSize = 24);

    void setString(std::string_view text) { setAnew(m_text, text); }
    const std::string& getString() const { return m_text; }

    void setFont(std::string_view name) { setAnew(m_font, name); }
    const std::string& getFont() const { return m_font; }
    void setFontSize(float size) { setAnew(m_fontSize, std::max(size, 1.f)); }
    float getFontSize() const { return m_fontSize; }

    float getLineHeight() const;
    /// Wraps at this width without taking it for the box; 0 for none.
    void setMaxLineWidth(float width) { setAnew(m_maxLineWidth, width); }
    /// Sets whether text that does not fit its box is made smaller until it does.
    void setShrinks(bool shrinks) { setAnew(m_shrinks, shrinks); }

    void setOutline(Color4 color, float width);
    void setShadow(Color4 color, Vec2 offset);
    void setUnderlined(bool underlined) { setAnew(m_underlined, underlined); }
    /// Prepares the label for a line that a player writes: blanks at its end take room. In a longer text, the line may run in
    /// another direction than its own letters tell.
    void setWritten(Direction direction = Direction::OfText);

private:
    void setLetters(TextBlock& block) const override;
    void setLetters(TextBlock& block, float shrunkTo) const;

    std::string m_text;
    std::string m_font = "Helvetica";
    float m_fontSize = 24;
    float m_maxLineWidth = 0;
    bool m_shrinks = false;
    bool m_underlined = false;
    Color4 m_outlineColor, m_shadowColor{0, 0, 0, 0};
    float m_outline = 0;
    Vec2 m_shadowOffset;
};

}  // namespace engine
