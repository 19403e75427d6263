/*
 * A paragraph that is either still or ends in dots that grow with each round of frames. setData
 * starts a text afresh, update then redraws it, and setStrColor splits the text last set into a
 * name and a coloured value.
 */
#include "game/ui/lists/TextCell.h"

#include "game/base/text/Strings.h"

using namespace engine;

TextCell* TextCell::create(const std::string& text, bool animate) {
    auto* cell = make<TextCell>();
    cell->setData(text, animate);
    return cell;
}

void TextCell::setData(const std::string& text, bool animate) {
    m_text = text;
    m_animate = animate;
    m_frame = 0;
    // A value that setStrColor has added would otherwise stay on top of the new text.
    m_label->removeAllChildren();
    ParagraphRow::setData(text);
    // Shows the first dot at once. The row's height was taken before, without dots.
    update(0);
    if (animate) scheduleUpdate();
}

void TextCell::setStrColor(Color3 color) {
    auto parts = CCCommonUtils::splitString(m_text, ":");
    // A text such as "time:10:30" has three parts and stays as it is.
    if (parts.size() != 2) return;
    auto labelOf = [this](const std::string& text) { return Label::create(text, m_label->getFont(), m_label->getFontSize()); };
    m_label->setString(parts[0] + ": ");
    m_label->removeAllChildren();
    auto* value = labelOf(parts[1]);
    value->setAnchorPoint({0, 1});
    value->setLineHeight(m_label->getLineHeight());
    value->setPosition(labelOf(m_label->getString())->getContentSize().width, m_label->getContentSize().height);
    value->setColor(color);
    m_label->addChild(value);
}

void TextCell::update(float) {
    constexpr int framesPerDot = 8, mostDots = 6;
    if (!m_animate) return;
    // Frame 0 gives one dot, frame 8 two and frame 40 six; after frame 47 it starts over.
    if (m_frame % framesPerDot == 0) m_label->setString(m_text + std::string(size_t(m_frame / framesPerDot + 1), '.'));
    m_frame = (m_frame + 1) % (framesPerDot * mostDots);
}
