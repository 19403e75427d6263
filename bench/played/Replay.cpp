#include "bench/played/Measurements.h"
#include "engine/system/Window.h"
#include "tests/game/app/PlayedGame.h"
#include "tests/game/battle/Reports.h"

#include <cstdio>

using namespace engine;

/// Prints what a frame of the largest battle takes, on average over its first half minute, in which most figures still stand.
void bench::measureReplay(Window& window) {
    constexpr int second = 60, frames = 30 * second;
    PlayedGame game;
    game.logIn();
    PlayedGame::dismissGreetings();
    auto* scene = Reports::replay(Reports::ofLargestBattle());
    PlayedGame::pass(4);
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
