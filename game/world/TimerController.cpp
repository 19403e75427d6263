/*
 * Checks once a second how far off an open throne war is by the map's clock, and shows a notice
 * 15, 10 and 5 minutes and 59 seconds before it starts. The start of the fighting is announced
 * through WorldController, whose update passes on each change of state.
 */
#include "game/world/TimerController.h"

#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/hud/FlySystemUpdateHint.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldController.h"

namespace {

void announce(const std::string& text) {
    constexpr double lifetime = 59'000;
    CCCommonUtils::flySystemUpdateHint(WorldController::getInstance()->getTime() + lifetime, true, text, FlyHintType::Kingdom,
                                       "");
}

}  // namespace

TimerController* TimerController::getInstance() { return PlayerObjects::get<TimerController>(); }

TimerController::TimerController() { everySecond(this, &TimerController::checkWarTime); }

void TimerController::checkWarTime() {
    auto* world = WorldController::getInstance();
    auto war = world->activities.find(WorldActivityType::ThroneWar);
    if (war == world->activities.end() || war->second.state != WorldActivityState::Open) return;
    // Both times are in milliseconds. Rounding down to whole seconds lets the equality tests
    // match: 300,400 ms left gives 300, and the text says 5 minutes.
    double seconds = std::floor((war->second.startTime - world->getTime()) / 1000);
    if (seconds == 59) announce(textFor("110004", "59"));
    if (seconds == 300 || seconds == 600 || seconds == 900) announce(textFor("110003", std::to_string(int(seconds) / 60)));
}

void TimerController::showSystemNotice(WorldActivityState state) {
    if (state == WorldActivityState::Fighting) announce(textFor("110095"));
}
