/*
 * Lays out one text in one style, and only when somebody needs the result. The setters just mark
 * the layout stale; measuring, counting lines and drawing all go through `block`, which renews it
 * first. A label that shrinks is laid out several times there, until a scale is found at which it
 * fits.
 */
#include "engine/draw/text/Label.h"

namespace engine {

Label* Label::create(std::string_view text, std::string_view font, float fontSize) {
    auto* label = make<Label>();
    label->setFont(font);
    label->setFontSize(fontSize);
    label->setString(text);
    return label;
}

// Setting the same value again costs no new layout, so callers may repeat it freely.
template <class T>
void Label::change(T& member, const T& value) {
    if (member == value) return;
    member = value;
    m_blockStale = true;
    transformChanged();
}

void Label::setString(std::string_view text) {
    if (text == m_text) return;
    m_text = text;
    m_blockStale = true;
    transformChanged();
}

void Label::setFont(std::string_view name) {
    // Compared first, to make no string for an unchanged name.
    if (name != m_font) change(m_font, std::string(name));
}

void Label::setFontSize(float size) { change(m_fontSize, std::max(size, 1.f)); }

void Label::setDimensions(Size box) { change(m_box, box); }

void Label::setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical) {
    change(m_horizontal, horizontal);
    change(m_vertical, vertical);
}

void Label::setLineHeight(float height) { change(m_lineHeight, height); }

// Tells the height at the full font size, even when the text was shrunk.
float Label::getLineHeight() const {
    if (m_lineHeight > 0) return m_lineHeight;
    const Font& font = Fonts::shared().get(m_font);
    return (font.ascent + font.descent) * m_fontSize;
}

void Label::setMaxLineWidth(float width) { change(m_maxLineWidth, width); }

void Label::setShrinks(bool shrinks) { change(m_shrinks, shrinks); }

void Label::setOutline(Color4 color, float width) {
    change(m_outlineColor, color);
    change(m_outline, width);
}

void Label::setShadow(Color4 color, Vec2 offset) {
    change(m_shadowColor, color);
    change(m_shadowOffset, offset);
}

void Label::setUnderlined(bool underlined) { change(m_underlined, underlined); }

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
    // With both widths the narrower wins: 300 and 200 give 200. With one, the other is 0 and the
    // larger is the one given.
    float wrapWidth = bothGiven ? std::min(m_box.width, m_maxLineWidth) : std::max(m_box.width, m_maxLineWidth);
    TextRun run{m_text, style};
    m_block.set({&run, 1}, {m_box, wrapWidth, m_lineHeight * shrunkTo, m_horizontal, m_vertical});
}

TextBlock& Label::block() const {
    if (!std::exchange(m_blockStale, false)) return m_block;
    setBlock(1);
    if (!m_shrinks || m_block.fits()) return m_block;

    // Halves the range until it is at most 0.01 wide, seven layouts from 0.9, the first at 0.55.
    // This relies on a text that fits also fitting at smaller scales.
    float fitting = 0.1f, tooLarge = 1;  // nothing smaller could be read
    while (tooLarge - fitting > 0.01f) {
        float middle = (fitting + tooLarge) / 2;
        setBlock(middle);
        (m_block.fits() ? fitting : tooLarge) = middle;
    }
    // The last scale tried may have been too large. If none fitted, this is 0.1, and the text may
    // still overflow.
    setBlock(fitting);
    return m_block;
}

// The colour is passed at drawing, so a change of it needs no new layout.
void Label::draw(Canvas& canvas, const Transform& world) { block().draw(canvas, world, displayedColor()); }

}  // namespace engine
