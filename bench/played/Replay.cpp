#include "bench/played/Measurements.h"
#include "engine/system/Window.h"
#include "tests/game/app/PlayedGame.h"
#include "tests/game/battle/Reports.h"

#include <cstdio>

using namespace engine;

/// Prints what the largest battle takes: while its armies are made, and then on average over its first half minute, in which most
/// figures still stand.
void bench::measureReplay(Window& window) {
    constexpr int second = 60, frames = 30 * second;
    PlayedGame game;
    game.logIn();
    PlayedGame::dismissGreetings();
    auto* report = Reports::ofLargestBattle();
    BattleScene* scene = nullptr;
    double longest = 0;
    for (int frame = 0; frame < 4 * second; ++frame) {
        double start = processorMilliseconds();
        if (!scene) scene = Reports::replay(report);
        Director::shared().step();
        window.present();
        longest = std::max(longest, processorMilliseconds() - start);
    }
    std::printf("replay begins %8.2f ms the longest frame, behind its cover\n", longest);

    size_t figures = 0, mostCalls = 0;
    for (auto& phalanx : scene->phalanxes()) figures += phalanx->soldiers().size();

    int shown = 0;
    double start = processorMilliseconds();
    for (; shown < frames && !scene->isOver(); ++shown) {
        Director::shared().step();
        window.present();
        mostCalls = std::max(mostCalls, window.renderer().lastFrame().drawCalls);
    }
    std::printf("%-12s %9.2f ms a frame, of 1 %9zu draw calls %6zu figures\n", "replay",
                (processorMilliseconds() - start) / shown, mostCalls, figures);
}
