/*
 * Lists the screens of the watchtower, of a march's details and of the unlocks, each with a name,
 * a way to open it and, where needed, a preparation. The marches go into the shared watchtower
 * first, and the views then read them from there.
 */
#include "game/buildings/unlocks/UnlockSystemView.h"
#include "game/buildings/watchtower/NewEnemyInfoMoreView.h"
#include "game/buildings/watchtower/WatchtowerView.h"
#include "game/ui/popups/ViewOpening.h"
#include "tests/game/app/PlayedGame.h"
#include "tests/game/buildings/Sightings.h"
#include "tests/game/screens/Screens.h"

namespace {

// The details are opened by these ids, so an id changed here must be changed in the table too. One
// of the two traded resources has an amount of 0.
void sightAll() {
    sight("attack", EnemyInfo::Attack, 90, R"(, "ability": [{"id": 50000}])");
    sight("rally", EnemyInfo::Rally, 300, follower);
    sight("trade", EnemyInfo::Transport, 100, R"(, "tradeRes": [{"t": 0, "v": 5000}, {"t": 1, "v": 0}])");
    sight("horde", EnemyInfo::Monster, 110, horde);
}

void openTower() { openFullView(WatchtowerView::create(watchtowerKey())); }
void openDetails(const char* uuid) { openFullView(NewEnemyInfoMoreView::create(uuid, watchtowerKey())); }

const Screens watchtower{
    {"WatchtowerView", openTower, {.prepare = sightAll}},
    {"WatchtowerView_quiet", openTower},
    {"WatchtowerView_alarm",
     [] {
         sight("attack", EnemyInfo::Attack, 90);
         openTower();
     }},
    {"WatchtowerView_siege",
     openTower,
     {.prepare =
          [](PlayedGame& game) {
              // The siege's answer must be in place before the tower opens and asks for it. The
              // wave is ten minutes off.
              besiege(game.server, 600);
              sightAll();
          }}},
    {"NewEnemyInfoMoreView", [] { openDetails("rally"); }, {.prepare = sightAll}},
    {"NewEnemyInfoMoreView_trade", [] { openDetails("trade"); }, {.prepare = sightAll}},
    {"NewEnemyInfoMoreView_horde", [] { openDetails("horde"); }, {.prepare = sightAll}},
    {"UnlockSystemView", [] { openPopup(UnlockSystemView::create()); }},
    {"UnlockSystemView_newcomer", [] { openPopup(UnlockSystemView::create()); }, {.player = PlayedGame::newcomer}},
};

}  // namespace
