#include "game/ui/lists/TextCell.h"

#include "game/base/Strings.h"

using namespace engine;

TextCell* TextCell::create(const std::string& text, bool animate) {
    auto* cell = make<TextCell>();
    cell->setData(text, animate);
    return cell;
}

void TextCell::setData(const std::string& text, bool animate) {
    m_text = text;
    m_animate = animate;
    refreshView();
}

void TextCell::setStrColor(Color3 color) {
    auto parts = CCCommonUtils::splitString(m_text, ":");
    m_valueLabel->setString(parts.size() == 2 ? parts[1] : "");
    if (parts.size() != 2) return;
    m_label->setString(parts[0] + ": ");
    float width = Label::create(m_label->getString(), m_label->getFont(), m_label->getFontSize())->getContentSize().width;
    m_valueLabel->setPositionX(m_label->getPosition().x + std::trunc(width));
    m_valueLabel->setColor(color);
}

void TextCell::update(float) {
    constexpr int framesPerDot = 8, mostDots = 6;
    if (!m_animate) return;
    if (m_frame % framesPerDot == 0) m_label->setString(m_text + std::string(size_t(m_frame / framesPerDot + 1), '.'));
    m_frame = (m_frame + 1) % (framesPerDot * mostDots);
}

void TextCell::bindLayout(LayoutBinder& layout) {
    layout.member("m_label", m_label);
    layout.member("m_valueLabel", m_valueLabel);
}

void TextCell::refreshView() {
    constexpr float gap = 11;
    m_label->setString(m_text);
    m_valueLabel->setString("");
    setHeight(std::trunc(m_label->getContentSize().height) + gap);
    m_frame = 0;
    update(0);
    if (m_animate) scheduleUpdate();
}
