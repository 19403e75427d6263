/*
 * Gives one label the look of a heading or a paragraph and fits the row to it.
 */
#include "game/ui/lists/TextRow.h"

using namespace engine;

void TextRow::setData(const std::string& text, Style style) {
    constexpr float margin = 14;
    m_text->setFontSize(style == Heading ? 28 : 24);
    m_text->setColor(style == Heading ? Color3{242, 189, 58} : Color3{255, 255, 255});
    m_text->setString(text);
    // Font size and text must be set before this, as both decide the height.
    float height = m_text->getContentSize().height + 2 * margin;
    m_stripe->setVisible(style == Striped);
    // The stripe keeps its width and covers the row's full height.
    m_stripe->setContentSize({m_stripe->getContentSize().width, height});
    setHeight(height);
}

void TextRow::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_stripe, m_text)); }
