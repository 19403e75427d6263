/*
 * Rewrites one label each second from the shared fight data and keeps no time of its own.
 */
#include "game/events/kingdoms/CSAWorldBtn.h"

#include "game/base/text/TimeTexts.h"
#include "game/events/ActivityController.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"

using namespace engine;

bool CSAWorldBtn::init() {
    if (!setLayout("CSAWorldBtn")) return false;
    everySecond(&CSAWorldBtn::showTime);
    return true;
}

void CSAWorldBtn::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_timeTxt)); }

void CSAWorldBtn::showTime() {
    auto& fight = events().kingdomFight;
    auto* event = events().findEventOfType(ActivityEventObj::CrossKingdomFight);
    int64_t now = gameTime(), protection = int64_t(fight.ckfProtectTime) - now;
    // No event gives 0, and an event past its end counts as 0 seconds left. With 30 seconds of
    // protection the label shows those in green; at 0 it turns white and shows the round.
    int64_t round = event ? fight.restOfRound(std::max<int64_t>(event->endTime - now, 0)) : 0;
    m_timeTxt->setString(CC_SECTOA(protection > 0 ? protection : round));
    m_timeTxt->setColor(protection > 0 ? Color3{140, 230, 120} : Color3{255, 255, 255});
}
