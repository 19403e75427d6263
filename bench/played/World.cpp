#include "bench/played/Measurements.h"
#include "bench/played/Player.h"
#include "game/castle/GameConfig.h"
#include "tests/game/world/Crowd.h"

using namespace engine;

namespace {

/// The practice player over his kingdom at the farthest zoom. Something stands on every tile, and 200 armies cross the window.
class World : public bench::Player {
public:
    explicit World(Window& window) : Player(window) {
        m_game.logIn(PlayedGame::rowena, SceneController::World);
        fillEveryTile(m_game.server);
        WorldMapView::instance()->getMap()->setScale(GameConfig::getInstance()->map.minScale);
        lookAtTile(crowdedLand);
        addCrowd(200);
        live(5 * second);
    }

    /// Goes round a figure of eight, some windows wide, in five seconds, so that tiles are fetched again and again.
    void pan() {
        float turn = float(++m_frame % (5 * second)) / (5 * second) * 2 * std::numbers::pi_v<float>;
        auto* map = WorldMapView::instance()->getMap();
        if (m_frame == 1) m_middle = map->getPosition();
        map->setPosition(m_middle + Vec2{900 * std::sin(turn), 500 * std::sin(2 * turn)});
    }

private:
    int m_frame = 0;
    Vec2 m_middle;
};

}  // namespace

void bench::measureWorld(Window& window) {
    World world(window);
    world.measure("world at rest", 1, [] {});
    world.measure("world panned", 1, [&] { world.pan(); });
    for (auto* when : {"5 minutes", "10 minutes", "15 minutes"}) {
        world.live(5 * Player::minute, [&] { world.pan(); });
        world.printSize(when);
    }
}
