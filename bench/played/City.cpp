#include "bench/played/Measurements.h"
#include "bench/played/Player.h"
#include "game/models/GlobalData.h"

using namespace engine;

namespace {

/// The practice player in his city: in every room somebody is at work, and the HUD lies on top.
class City : public bench::Player {
public:
    explicit City(Window& window) : Player(window) {
        m_game.logIn();
        letAllWork();
        PlayedGame::dismissGreetings();
        live(second);
    }

private:
    static void letAllWork() {
        auto& state = *GlobalData::shared();
        auto now = double(state.getWorldTime());
        int id = 1000000;  // beyond the player's own queues
        for (auto& [key, building] : state.imperialInfo) {
            auto& queue = state.allQueuesInfo[++id];
            queue.qid = id;
            queue.type = QueueType::Building;
            queue.key = std::to_string(key);
            queue.startTime = now - 600;
            queue.updateTime = now + 36000;
        }
    }
};

/// A finger that goes up and down the screen, so that the castle, the land behind it and all that stands on them move.
class Finger {
public:
    Finger() { EventDispatcher::shared().touchDown(0, {320, m_height}); }
    ~Finger() { EventDispatcher::shared().touchUp(0, {320, m_height}); }
    Finger(const Finger&) = delete;

    void move() {
        if (m_height + m_step > 800 || m_height + m_step < 300) m_step = -m_step;
        EventDispatcher::shared().touchMove(0, {320, m_height += m_step});
    }

private:
    float m_height = 300;
    float m_step = 4;
};

}  // namespace

void bench::measureCity(Window& window) {
    City city(window);
    city.measure("city at rest", 4, [] {});
    {
        Finger finger;
        city.measure("city panned", 4, [&] { finger.move(); });
    }
    for (auto* when : {"10 minutes", "20 minutes", "30 minutes"}) {
        city.live(10 * Player::minute);
        city.printSize(when);
    }
}
