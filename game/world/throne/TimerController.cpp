#include "game/world/throne/TimerController.h"

#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/models/State.h"
#include "game/texts/world/World.h"
#include "game/world/WorldController.h"

namespace {

void tellKingdom(const std::string& text) {
    constexpr int secondsShown = 59;
    announce(text, FlyHintType::Kingdom, secondsShown);
}

}  // namespace

TimerController* TimerController::getInstance() { return PlayerObjects::get<TimerController>(); }

TimerController::TimerController() { everySecond(this, &TimerController::checkWarTime); }

void TimerController::checkWarTime() {
    auto* war = findIn(world().activities, WorldActivityType::ThroneWar);
    if (!war || war->state != WorldActivityState::Open) return;
    double seconds = std::floor(secondsUntil(war->startTime));
    if (seconds == 59) tellKingdom(textFor(Text::throneWarInSeconds, "59"));
    if (seconds == 300 || seconds == 600 || seconds == 900)
        tellKingdom(textFor(Text::throneWarInMinutes, std::to_string(int(seconds) / 60)));
}

void TimerController::showSystemNotice(WorldActivityState state) {
    if (state == WorldActivityState::Fighting) tellKingdom(textFor(Text::throneWarHasBegun));
}
