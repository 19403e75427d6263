/*
 * Holds a text with its font, outline and shadow, and lays it out into a `TextBlock` on request.
 * If the label shrinks and the text doesn't fit, smaller letters are tried until a fitting size is
 * found.
 */
#include "engine/widgets/Label.h"

namespace engine {

Label* Label::create(std::string_view text, std::string_view font, float fontSize) {
    auto* label = make<Label>();
    label->setFont(font);
    label->setFontSize(fontSize);
    label->setString(text);
    return label;
}

float Label::getLineHeight() const {
    // A given height wins; otherwise the font's ascent and descent, which are parts of the font
    // size, make it up.
    if (m_box.lineHeight > 0) return m_box.lineHeight;
    const Font& font = Fonts::shared().get(m_font);
    return (font.ascent + font.descent) * m_fontSize;
}

void Label::setOutline(Color4 color, float width) {
    setAnew(m_outlineColor, color);
    setAnew(m_outline, width);
}

void Label::setShadow(Color4 color, Vec2 offset) {
    setAnew(m_shadowColor, color);
    setAnew(m_shadowOffset, offset);
}

void Label::setWritten(Direction direction) {
    setAnew(m_box.keepsBlanks, true);
    setAnew(m_box.direction, direction);
}

void Label::setLetters(TextBlock& block) const {
    setLetters(block, 1);
    if (!m_shrinks || block.fits()) return;

    float fitting = 0.1f, tooLarge = 1;  // nothing smaller could be read
    // Halves the range between a size that fits and one that doesn't, starting at 0.55; seven
    // tries bring it below 0.01.
    while (tooLarge - fitting > 0.01f) {
        float middle = (fitting + tooLarge) / 2;
        setLetters(block, middle);
        (block.fits() ? fitting : tooLarge) = middle;
    }
    // The last try may have been too large, so the block is set once more. If no try fitted, 0.1
    // is used regardless.
    setLetters(block, fitting);
}

void Label::setLetters(TextBlock& block, float shrunkTo) const {
    TextStyle style{&Fonts::shared().get(m_font),
                    m_fontSize * shrunkTo,
                    {},
                    m_outlineColor,
                    m_outline * shrunkTo,
                    m_shadowColor,
                    m_shadowOffset,
                    m_underlined};
    TextBox box = m_box;
    bool bothGiven = box.size.width > 0 && m_maxLineWidth > 0;
    // The narrower of two given widths counts: 300 and 200 wrap at 200. If one is 0, the other is
    // taken.
    box.wrapWidth = bothGiven ? std::min(box.size.width, m_maxLineWidth) : std::max(box.size.width, m_maxLineWidth);
    box.lineHeight *= shrunkTo;
    TextRun run{m_text, style};
    block.set({&run, 1}, box);
}

}  // namespace engine
