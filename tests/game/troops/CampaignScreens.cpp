/*
 * Names campaign views for the screen tests, each with a step that opens it and, where one is
 * needed, a setting that clears stages on the server before the log-in and may add a later step.
 */
#include "game/troops/campaign/CarbonPopInfoView.h"
#include "game/troops/campaign/CarbonPopView.h"
#include "game/troops/campaign/CarbonWeepView.h"
#include "game/troops/campaign/SweepCommands.h"
#include "game/troops/march/BattleView.h"
#include "host/server/player/Deeds.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/troops/Clearing.h"

namespace {

// Captures by value, because the step runs after this function has returned.
ScreenSetting after(int stages, ScreenStep prepare = {}) {
    return {.beforeLogIn = [=](PlayedGame& game) { clearStages(game.server, stages); }, .prepare = prepare};
}

void openMap() { openFullView(CarbonPopView::create()); }
void openSweep() { openPopup(CarbonWeepView::create(2602005)); }

const Screens campaign{
    {"CarbonPopView", [] { openMap(); }},
    {"CarbonPopView_won", [] { openMap(); },
     after(14,
           [](PlayedGame& game) {
               // The 14 claimed stages are ten of the first chapter and four of the second, so
               // 2602005 comes next; telling it as won leaves its chest unopened.
               tellDeed(game.server, {Deed::CampaignWon, 2602005});
           })},
    {"CarbonPopView_through", [] { openMap(); }, after(100)},
    {"CarbonPopInfoView", [] { openPopup(CarbonPopInfoView::create(2601010, true)); }, after(9)},
    {"CarbonPopInfoView_locked", [] { openPopup(CarbonPopInfoView::create(2601002, false)); }},
    {"BattleView_campaign", [] { openFullView(BattleView::create({.point = 2601001})); }},
    {"CarbonWeepView", [] { openSweep(); }, after(14)},
    {"CarbonWeepView_running", [] { openSweep(); }, after(14, [] { (new SweepStartCommand)->sendAndRelease(); })},
};

}  // namespace
