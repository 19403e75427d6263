/*
 * Lays texts side by side in a clipped window and, if they don't fit, moves them left for ever. In
 * each frame update shifts the labels, adds texts in turn at the right until the window is
 * covered, and drops those that have left it.
 */
#include "game/ui/hints/RollingText.h"

#include "engine/widgets/Label.h"

using namespace engine;

namespace {

constexpr float unitsPerSecond = 100;
constexpr float height = 25;

float rightEnd(const Node& text) { return text.getPositionX() + text.getContentSize().width; }

}  // namespace

RollingText* RollingText::create(std::vector<std::string> texts, int width, Color3 color) {
    return make<RollingText>(std::move(texts), width, color);
}

RollingText::RollingText(std::vector<std::string> texts, int width, Color3 color)
    : m_texts(std::move(texts)), m_color(color), m_window(CCClipNode::create({float(width), height})) {
    constexpr float gap = 5;
    m_window->setAnchorPoint({0, 0.5f});
    addChild(m_window);
    float x = 0;
    for (auto& text : m_texts) x = add(text, x) + gap;
    // The gap after the last text counts too: one of 97 in a window of 100 gives 102 and rolls.
    // Without texts x stays 0, so update can rely on there being a label.
    if (x > float(width)) scheduleUpdate();
}

/// Returns where the text ends.
float RollingText::add(const std::string& text, float x) {
    auto* label = Label::create(text, 20);
    label->setColor(m_color);
    label->setAnchorPoint({0, 0.5f});
    label->setPosition(x, height / 2);
    m_window->addChild(label);
    return rightEnd(*label);
}

void RollingText::update(float seconds) {
    constexpr float gap = 70;
    for (auto& text : m_window->getChildren()) text->setPositionX(text->getPositionX() - unitsPerSecond * seconds);
    for (float end = rightEnd(*m_window->getChildren().back()); end < m_window->getContentSize().width;)
        end = add(m_texts[m_next++ % m_texts.size()], end + gap);
    while (rightEnd(*m_window->getChildren().front()) < 0) m_window->removeChild(m_window->getChildren().front());
}
