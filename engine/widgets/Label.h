#pragma once

#include "engine/draw/text/TextBlock.h"
#include "engine/widgets/Widget.h"

#include <string>
#include <string_view>

namespace engine {

/// A text. The font is a system font's name, a font file or a bitmap font (".fnt"); all can be exchanged while it is shown.
///
/// Its size is right at once, on or off the tree. Setting the text it already has costs nothing.
class Label : public Widget {
public:
    static Label* create(std::string_view text = {}, std::string_view font = "Helvetica", float fontSize = 24);

    void setString(std::string_view text);
    const std::string& getString() const { return m_text; }

    void setFont(std::string_view name);
    const std::string& getFont() const { return m_font; }
    void setFontSize(float size);
    float getFontSize() const { return m_fontSize; }

    /// The box the text is set in. A width of 0 never wraps; a height of 0 grows with the text.
    void setDimensions(Size box);
    Size getDimensions() const { return m_box; }
    void setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical = VerticalAlignment::Top);
    HorizontalAlignment getHorizontalAlignment() const { return m_horizontal; }
    VerticalAlignment getVerticalAlignment() const { return m_vertical; }
    /// The distance of two lines; 0 for the font's own.
    void setLineHeight(float height);
    float getLineHeight() const;
    /// Wraps at this width without taking it for the box; 0 for none.
    void setMaxLineWidth(float width);
    /// Text that does not fit its box is made smaller until it does.
    void setShrinks(bool shrinks);

    void setOutline(Color4 color, float width);
    void setShadow(Color4 color, Vec2 offset);
    void setUnderlined(bool underlined);
    /// For a line that a player writes: blanks at its end take room, and it may go on a text that began before it.
    void setWritten(Direction direction = Direction::OfText);

    int getLineCount() const;
    /// Where each letter stands, from the label's lower left corner.
    const TextBlock& getBlock() const { return block(); }
    Size getContentSize() const override;
    /// As `setDimensions`: a label is as large as its text unless it is given a box.
    void setContentSize(Size size) override { setDimensions(size); }

protected:
    void draw(Canvas& canvas, const Transform& world) override;

private:
    template <class T, class Value>
    void setAnew(T& member, const Value& value);
    TextBlock& block() const;
    void setBlock(float shrunkTo) const;

    std::string m_text;
    std::string m_font = "Helvetica";
    float m_fontSize = 24;
    Size m_box;
    HorizontalAlignment m_horizontal = HorizontalAlignment::Left;
    VerticalAlignment m_vertical = VerticalAlignment::Top;
    float m_lineHeight = 0;
    float m_maxLineWidth = 0;
    bool m_shrinks = false;
    bool m_underlined = false;
    bool m_isWritten = false;
    Direction m_direction = Direction::OfText;
    Color4 m_outlineColor, m_shadowColor{0, 0, 0, 0};
    float m_outline = 0;
    Vec2 m_shadowOffset;

    mutable TextBlock m_block;  // set when someone asks for the size or the picture
    mutable bool m_blockStale = true;
};

}  // namespace engine
