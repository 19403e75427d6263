/*
 * Sets letters as late as possible: changes merely mark the block stale, and block() has the
 * subclass set it once a size, line count or picture is needed.
 */
#include "engine/widgets/TextWidget.h"

namespace engine {

void TextWidget::setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical) {
    setAnew(m_box.horizontal, horizontal);
    setAnew(m_box.vertical, vertical);
}

void TextWidget::textChanged() {
    m_blockStale = true;
    transformChanged();
}

TextBlock& TextWidget::block() const {
    if (std::exchange(m_blockStale, false)) setLetters(m_block);
    return m_block;
}

void TextWidget::draw(Canvas& canvas, const Transform& world) { block().draw(canvas, world, displayedColor()); }

}  // namespace engine
