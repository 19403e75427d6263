#include "tests/game/screens/Screens.h"

#include "tests/game/battle/Reports.h"

namespace {

BattleScene* watch(bool isWon, int frames) {
    std::vector<Reports::Troop> army{{107003, 300, 60}, {107103, 90, 10}, {107203, 200, 0}, {107302, 20, 0}};
    auto* scene = Reports::replay(Reports::ofAttack(army, army, isWon));
    PlayedGame::hurry(float(frames) / 10);
    return scene;
}

const ScreenSetting leftByKey{.close = [] { PlayedGame::press(engine::Key::Back); }};

const Screens battle{
    {"BattleScene_beginning", [] { watch(true, 10); }, leftByKey},
    {"BattleScene", [] { watch(true, 110); }, leftByKey},
    {"BattleScene_victory", [] { watch(true, 30)->jumpToEnd(); }, leftByKey},
    {"BattleScene_defeat", [] { watch(false, 30)->jumpToEnd(); }, leftByKey},
};

}  // namespace
