/*
 * Rows holding a single label: a title that leaves its height alone, and a paragraph that sizes
 * itself to its text.
 */
#include "game/ui/lists/ParchmentRows.h"

using namespace engine;

TitleRow::TitleRow() { setLayout("TitleRow"); }

void TitleRow::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_title)); }

void TitleRow::setData(const std::string& title) { m_title->setString(title); }

ParagraphRow::ParagraphRow() { setLayout("ParagraphRow"); }

void ParagraphRow::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_label)); }

void ParagraphRow::setData(const std::string& text) {
    constexpr float margins = 16;
    m_label->setString(text);
    // The label is measured only after it has its text, or the row would get the height of the
    // text before.
    setHeight(m_label->getContentSize().height + margins);
}
