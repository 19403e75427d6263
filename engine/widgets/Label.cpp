#include "engine/widgets/Label.h"

namespace engine {

Label* Label::create(std::string_view text, std::string_view font, float fontSize) {
    auto* label = make<Label>();
    label->setFont(font);
    label->setFontSize(fontSize);
    label->setString(text);
    return label;
}

/// Changes something on which the text's look and size depend.
template <class T, class Value>
void Label::setAnew(T& member, const Value& value) {
    if (reshape(member, value)) m_blockStale = true;
}

void Label::setString(std::string_view text) { setAnew(m_text, text); }

void Label::setFont(std::string_view name) { setAnew(m_font, name); }

void Label::setFontSize(float size) { setAnew(m_fontSize, std::max(size, 1.f)); }

void Label::setDimensions(Size box) { setAnew(m_box, box); }

void Label::setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical) {
    setAnew(m_horizontal, horizontal);
    setAnew(m_vertical, vertical);
}

void Label::setLineHeight(float height) { setAnew(m_lineHeight, height); }

float Label::getLineHeight() const {
    if (m_lineHeight > 0) return m_lineHeight;
    const Font& font = Fonts::shared().get(m_font);
    return (font.ascent + font.descent) * m_fontSize;
}

void Label::setMaxLineWidth(float width) { setAnew(m_maxLineWidth, width); }

void Label::setShrinks(bool shrinks) { setAnew(m_shrinks, shrinks); }

void Label::setOutline(Color4 color, float width) {
    setAnew(m_outlineColor, color);
    setAnew(m_outline, width);
}

void Label::setShadow(Color4 color, Vec2 offset) {
    setAnew(m_shadowColor, color);
    setAnew(m_shadowOffset, offset);
}

void Label::setUnderlined(bool underlined) { setAnew(m_underlined, underlined); }

void Label::setWritten(Direction direction) {
    setAnew(m_isWritten, true);
    setAnew(m_direction, direction);
}

int Label::getLineCount() const { return block().lineCount(); }

Size Label::getContentSize() const { return block().size(); }

void Label::setBlock(float shrunkTo) const {
    TextStyle style{&Fonts::shared().get(m_font),
                    m_fontSize * shrunkTo,
                    {},
                    m_outlineColor,
                    m_outline * shrunkTo,
                    m_shadowColor,
                    m_shadowOffset,
                    m_underlined};
    bool bothGiven = m_box.width > 0 && m_maxLineWidth > 0;
    float wrapWidth = bothGiven ? std::min(m_box.width, m_maxLineWidth) : std::max(m_box.width, m_maxLineWidth);
    TextRun run{m_text, style};
    m_block.set({&run, 1}, {m_box, wrapWidth, m_lineHeight * shrunkTo, m_horizontal, m_vertical, m_direction, m_isWritten});
}

TextBlock& Label::block() const {
    if (!std::exchange(m_blockStale, false)) return m_block;
    setBlock(1);
    if (!m_shrinks || m_block.fits()) return m_block;

    float fitting = 0.1f, tooLarge = 1;  // nothing smaller could be read
    while (tooLarge - fitting > 0.01f) {
        float middle = (fitting + tooLarge) / 2;
        setBlock(middle);
        (m_block.fits() ? fitting : tooLarge) = middle;
    }
    setBlock(fitting);
    return m_block;
}

void Label::draw(Canvas& canvas, const Transform& world) { block().draw(canvas, world, displayedColor()); }

}  // namespace engine
