#include "bench/played/Measurements.h"
#include "engine/system/Window.h"
#include "game/models/GlobalData.h"
#include "tests/game/app/PlayedGame.h"

#include <malloc.h>

#include <cstdio>

using namespace engine;

namespace {

constexpr int second = 60, minute = 60 * second;  // in frames

/// The practice player in his city: in every room somebody is at work, and the HUD lies on top.
class City {
public:
    explicit City(Window& window) : m_window(window) {
        m_game.logIn();
        letAllWork();
        PlayedGame::dismissGreetings();
        live(second);
    }

    void live(int frames) {
        while (frames-- > 0) frame();
    }
    /// From the player's finger to the draw calls handed over.
    void frame() {
        Director::shared().step();
        m_window.present();
    }
    size_t drawCalls() const { return m_window.renderer().lastFrame().drawCalls; }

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

    Window& m_window;
    PlayedGame m_game;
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

/// Prints what a frame takes in the quickest of some seconds: noise only ever adds.
void measure(const char* name, const City& city, const std::function<void()>& frame) {
    constexpr int seconds = 10;
    double best = 1e9;
    size_t mostCalls = 0;
    for (int round = 0; round < seconds; ++round) {
        double start = bench::processorMilliseconds();
        for (int i = 0; i < second; ++i) frame();
        best = std::min(best, (bench::processorMilliseconds() - start) / second);
        mostCalls = std::max(mostCalls, city.drawCalls());
    }
    std::printf("%-12s %9.2f ms a frame, of 4 %9zu draw calls\n", name, best, mostCalls);
}

size_t countNodes(const Node* node) {
    size_t count = 1;
    for (auto& child : node->getChildren()) count += countNodes(child);
    return count;
}

void printSize(const char* when) {
    std::printf("%-9s minutes %9zu KB in use %6zu nodes\n", when, mallinfo2().uordblks / 1024,
                countNodes(Director::shared().getRunningScene()));
}

}  // namespace

void bench::measureCity(Window& window) {
    City city(window);
    measure("city at rest", city, [&] { city.frame(); });
    {
        Finger finger;
        measure("city panned", city, [&] {
            finger.move();
            city.frame();
        });
    }
    for (auto* when : {"in ten", "in twenty", "in thirty"}) {
        city.live(10 * minute);
        printSize(when);
    }
}
