/*
 * Rows of one label each, where the title keeps its height and the text row follows its content.
 */
#include "game/ui/lists/TextRows.h"

using namespace engine;

TitleRow::TitleRow() { setLayout("TitleRow"); }

void TitleRow::bindLayout(LayoutBinder& layout) {
    layout.member("m_title", m_title);
}

void TitleRow::setData(const std::string& title) { m_title->setString(title); }

TextRow::TextRow() { setLayout("TextRow"); }

void TextRow::bindLayout(LayoutBinder& layout) {
    layout.member("m_text", m_text);
}

void TextRow::setData(const std::string& text) {
    constexpr float margins = 16;
    m_text->setString(text);
    // Measured after the string is set, with 16 points added for both margins together.
    setHeight(m_text->getContentSize().height + margins);
}
