#include "tests/game/screens/Screens.h"
#include "tests/game/battle/Reports.h"

namespace {

ScreenEntry replay(const char* name, bool isWon, float watchedSeconds, bool isSkipped) {
    auto open = [=] {
        std::vector<Reports::Troop> army{{107003, 300, 60}, {107103, 90, 10}, {107203, 200, 0}, {107302, 20, 0}};
        Reports::replay(Reports::ofAttack(army, army, isWon));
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
