/*
 * Lists the moments of a battle to be shown as screens: its beginning, its middle, a victory and a
 * defeat. Each entry opens a made-up report, watches it for some seconds, jumps to the end if
 * asked, and is closed with the back key.
 */
#include "tests/game/screens/Screens.h"
#include "tests/game/battle/Reports.h"

namespace {

ScreenEntry replay(const char* name, bool isWon, float watchedSeconds, bool isSkipped) {
    auto open = [=] {
        std::vector<Reports::Troop> winner{{107003, 300, 60}, {107103, 90, 10}, {107203, 200, 0}, {107302, 20, 0}};
        std::vector<Reports::Troop> loser{{107003, 10, 350}, {107103, 0, 100}, {107203, 30, 170}, {107302, 0, 20}};
        // The player attacks in both, so a defeat swaps the armies too.
        Reports::replay(isWon ? Reports::ofAttack(winner, loser, true) : Reports::ofAttack(loser, winner, false));
    };
    auto watch = [=] {
        PlayedGame::hurry(watchedSeconds);
        if (isSkipped) Reports::shownReplay()->jumpToEnd();
    };
    return {name, open, {.then = watch, .close = [] { PlayedGame::press(engine::Key::Back); }}};
}

const Screens battle{
    replay("BattleScene_beginning", true, 1, false),
    replay("BattleScene", true, 11, false),
    replay("BattleScene_victory", true, 3, true),
    replay("BattleScene_defeat", false, 3, true),
};

}  // namespace
