#include "bench/played/Measurements.h"
#include "bench/played/Player.h"
#include "engine/draw/Renderer.h"
#include "engine/system/Window.h"
#include "tests/game/battle/Reports.h"

#include <cstdio>

using namespace engine;

namespace {

class Spectator : public bench::Player {
public:
    explicit Spectator(Window& window) : Player(window) { m_game.logIn(); }

    /// The longest frame while the armies are made behind the battle's cover.
    void watchBeginning(MailInfo* report) {
        double longest = 0;
        for (int frame = 0; frame < 4 * second; ++frame) {
            double start = bench::processorMilliseconds();
            live(1, [&] {
                if (!m_scene) m_scene = Reports::replay(report);
            });
            longest = std::max(longest, bench::processorMilliseconds() - start);
        }
        std::printf("replay begins %8.2f ms the longest frame, behind its cover\n", longest);
    }

    void watchFight() {
        size_t figures = 0, mostCalls = 0;
        for (auto& phalanx : m_scene->phalanxes()) figures += phalanx->soldiers().size();
        int shown = 0;
        double start = bench::processorMilliseconds();
        for (; shown < 30 * second && !m_scene->isOver(); ++shown) {
            live(1);
            mostCalls = std::max<size_t>(mostCalls, m_window.renderer().lastFrame().drawCalls);
        }
        std::printf("%-12s %9.2f ms a frame, of 1 %9zu draw calls %6zu figures\n", "replay",
                    (bench::processorMilliseconds() - start) / shown, mostCalls, figures);
    }

private:
    BattleScene* m_scene = nullptr;
};

}  // namespace

/// Prints what the largest battle takes: while its armies are made, and then on average over its first half minute, in which most
/// figures still stand.
void bench::measureReplay(Window& window) {
    Spectator spectator(window);
    PlayedGame::dismissGreetings();
    spectator.live(bench::Player::second);  // whoever opens a replay has seen something before
    spectator.watchBeginning(Reports::ofLargestBattle());
    spectator.watchFight();
}
