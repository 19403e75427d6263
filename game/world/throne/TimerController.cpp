/*
 * Watches the start of the throne war once a second and announces it at a few fixed moments
 * beforehand; the start itself is announced when `showSystemNotice` is told of it.
 */
#include "game/world/throne/TimerController.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/models/State.h"
#include "game/texts/world/World.h"
#include "game/world/WorldController.h"

namespace {

// Rounds to the nearest minute: 300 gives (300 + 30) / 60 = 5. Below 60 the seconds are told as
// they are, so 59 stays 59.
std::string textOfComingWar(int64_t secondsLeft) {
    if (secondsLeft < 60) return textFor(Text::throneWarInSeconds, std::to_string(secondsLeft));
    return textFor(Text::throneWarInMinutes, std::to_string((secondsLeft + 30) / 60));
}

}  // namespace

TimerController* TimerController::getInstance() { return PlayerObjects::get<TimerController>(); }

TimerController::TimerController() { everySecond(this, &TimerController::checkWarTime); }

void TimerController::checkWarTime() {
    auto* war = findIn(world().activities, WorldActivityType::ThroneWar);
    if (!war || war->state != WorldActivityState::Open) return;
    // Rounded down to whole seconds, since the marks below are compared for equality: 300.7
    // seconds left count as 300.
    auto seconds = int64_t(std::floor(secondsUntil(war->startTime)));
    if (isAmong(seconds, {900, 600, 300, 59})) announceComing(seconds, FlyHintType::Kingdom, textOfComingWar);
}

void TimerController::showSystemNotice(WorldActivityState state) {
    constexpr int untilOld = 300;
    if (state == WorldActivityState::Fighting) announce(textFor(Text::throneWarHasBegun), FlyHintType::Kingdom, untilOld);
}
