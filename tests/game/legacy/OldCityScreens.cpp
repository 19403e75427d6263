/*
 * Registers two pictures of the old city for the screen collection, by day's state and burning at
 * night, each with its own way of leaving the scene.
 */
#include "game/base/LocalTime.h"
#include "game/legacy/city/OldCityCamera.h"
#include "game/models/State.h"
#include "tests/game/legacy/OldCity.h"
#include "tests/game/screens/Screens.h"

namespace {

void showOverview() { enterOldCity()->onMoveToPos({1000, 1200}, OldCityCamera::Centre, 0, 0.64f, true); }

void burnAtNight() {
    auto now = engine::Clock::shared().wallTime() / 1000;
    // Goes on to the next 2 o'clock local time: from 23 it skips (26 - 23) % 24 = 3 hours, from 2
    // none.
    PlayedGame::skip((26 - localTime(now).tm_hour) % 24 * 3600);
    state().cityDefFireTime = mapTime() + 600'000;
}

const Screens oldCity{
    {"ImperialScene", [] { showOverview(); }, {.close = [] { leaveOldCity(); }}},
    {"ImperialScene_burningAtNight", [] { showOverview(); }, {.prepare = [] { burnAtNight(); }, .close = [] { leaveOldCity(); }}},
};

}  // namespace
