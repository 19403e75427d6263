/*
 * Lets a shown amount run to a new value. setGoldValue stores the target and starts a timer, whose
 * ticks move the shown value closer until both agree; then the timer and the pulse stop. The
 * constructor shows its value without counting.
 */
#include "game/hud/UIComponentGold.h"

#include "engine/scene/Actions.h"
#include "game/base/text/NumberTexts.h"
#include "game/ui/layout/CCBLoadFile.h"

#include <cstdlib>

using namespace engine;

namespace {

constexpr float stepSeconds = 0.05f;

/// The next step towards a figure. Large gaps are halved, small ones closed one by one.
int64_t stepTowards(int64_t gap) {
    int64_t distance = std::abs(gap);
    // A gap of 100 shrinks to 50, 25, 20 and 15, then by 1. No step exceeds its gap, so the count
    // lands exactly on the target.
    int64_t step = distance > 25 ? distance / 2 : distance > 15 ? 5 : 1;
    return gap < 0 ? -step : step;
}

}  // namespace

UIComponentGold::UIComponentGold(std::string_view layout, int64_t value) : m_target(value) {
    CCBLoadFile(layout, this, this);
    show(value);
}

void UIComponentGold::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_goldNum, m_goldIcon));
    layout.optionalMembers(BY_NAME(m_goldStar));
}

void UIComponentGold::setGoldValue(int64_t value) {
    m_target = value;
    // The target is already replaced, so a running count turns to it at its next tick.
    if (value < 0 || value == m_shown || m_isCounting) return;
    pulse(true);
    schedule(&UIComponentGold::playAnimation, stepSeconds);
}

void UIComponentGold::playAnimation(float) {
    if (m_shown != m_target) return show(m_shown + stepTowards(m_target - m_shown));
    unschedule(&UIComponentGold::playAnimation);
    pulse(false);
}

void UIComponentGold::pulse(bool pulses) {
    using namespace actions;
    m_isCounting = pulses;
    if (m_goldStar) m_goldStar->setVisible(!pulses);
    for (Node* node : {m_goldIcon.get(), static_cast<Node*>(m_goldNum)}) {
        if (!node) continue;
        node->stopAllActions();
        if (pulses) node->runAction(repeatForever(sequence({scaleTo(0.1f, 0.95f), scaleTo(0.1f, 1.15f)})));
        else node->setScale(1);
    }
}

void UIComponentGold::show(int64_t value) {
    m_shown = value;
    if (m_goldNum) m_goldNum->setString(CC_CMDITOA(value));
}
