/*
 * Fills a balloon with a fixed text on how stamina grows and a countdown to the next gain, which
 * is worked out anew each second from the world's state.
 */
#include "game/lord/profile/ClickTipView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/models/State.h"
#include "game/texts/lord/Profile.h"
#include "game/world/WorldController.h"

ClickTipView::ClickTipView() {
    setLayout("ClickTipView");
    setAnchorPoint({});
    m_text->setString(textFor(Text::staminaGainedOverTime, CC_CMDITOA(state().worldConfig.monsterIntervalAmount),
                              CC_SECTOA(WorldController::getStatmineIntervalTime())) +
                      "\n" + textFor(Text::attacksUseStamina));
    everySecond(&ClickTipView::showCountdown);
}

void ClickTipView::bindLayout(engine::LayoutBinder& layout) { layout.members(BY_NAME(m_text, m_countdown)); }

void ClickTipView::showCountdown() {
    // The last gain plus one interval is the next gain: with an interval of 300 seconds and a gain
    // 120 seconds ago, 300 - 120 leaves 180.
    double left = WorldController::getStatmineIntervalTime() + secondsUntil(world().lastStaminaTime);
    // With full stamina no gain is awaited, so the countdown is blank.
    bool isFull = world().stamina >= state().worldConfig.monsterCount;
    m_countdown->setString(isFull ? "" : CC_SECTOA(int64_t(std::max(left, 0.0))));
}
