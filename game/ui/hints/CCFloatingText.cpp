/*
 * Shows a short text in a label that is made with the first text, then moves and fades it until
 * the node removes itself. The font size only counts before the label is made and the colour only
 * afterwards, so they are set on either side of the text. `startAnimation` reads type and times
 * once, so these come before it.
 */
#include "game/ui/hints/CCFloatingText.h"

#include "engine/scene/Actions.h"
#include "game/base/text/NumberTexts.h"

using namespace engine;

CCFloatingText* CCFloatingText::create(std::string_view text, int fontSize) {
    auto* floating = create();
    floating->setFontSize(fontSize);
    floating->initWithString(text);
    return floating;
}

CCFloatingText* CCFloatingText::create(int value, bool withSign) {
    auto* floating = create();
    floating->initWithString((withSign && value > 0 ? "+" : "") + CC_CMDITOA(value));
    return floating;
}

void CCFloatingText::setCurValueStr(std::string_view text) {
    m_text = text;
    drawString();
}

void CCFloatingText::drawString() {
    if (m_label) return m_label->setString(m_text);
    m_label = Label::create(m_text, "arial", float(m_fontSize));
    m_label->setColor({255, 0, 0});
    addChild(m_label, 1);
}

void CCFloatingText::setColor(Color3 color) {
    if (m_label) m_label->setColor(color);
}

void CCFloatingText::startAnimation() {
    struct Way {
        Vec2 move;
        float moveTime, delay, fade;
    };
    bool isNumber = m_type == FloatingTypeEnum::RiseNumber || m_type == FloatingTypeEnum::SinkNumber;
    bool sinks = m_type == FloatingTypeEnum::Sink || m_type == FloatingTypeEnum::SinkNumber;
    // Numbers and sinking texts ignore the times that were set: they move for 0.6 seconds and are
    // gone after 0.3 + 0.3, at the same moment.
    Way way = isNumber || sinks ? Way{{0, sinks ? -30.f : 30.f}, 0.6f, 0.3f, 0.3f}
                                : Way{m_moveBy, m_duration, m_delay, m_fadeOut};
    if (isNumber && m_label) m_label->setFont("Arial_Bold_Border.fnt");

    using namespace actions;
    // Removal comes after delay and fade, by default 0.5 + 0.8 = 1.3 seconds, and cuts off any
    // movement or growth that would take longer.
    std::vector<TimedAction*> all{moveBy(way.moveTime, way.move), sequence({delay(way.delay), fadeOut(way.fade), removeSelf()})};
    if (m_type == FloatingTypeEnum::Grow) all.push_back(scaleBy(m_duration, m_actionScale));
    runAction(parallel(all));
}
