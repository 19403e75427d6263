/*
 * Runs the city scene in a headless window and reports its cost. City sets up the game with a
 * fixed clock and lets frames pass; measure times frames at rest and under a moving finger, and
 * printSize then follows heap use and node count over thirty minutes of frames. All stages share a
 * single City, so each starts from the state that the one before left behind.
 */
#include "bench/Surroundings.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "engine/system/Clock.h"
#include "engine/system/Window.h"
#include "game/app/GameDelegate.h"
#include "game/app/SceneController.h"
#include "game/city/GameConfig.h"
#include "game/initdata/InitData.h"
#include "game/models/GlobalData.h"
#include "game/net/NetController.h"
#include "game/ui/popups/PopupViewController.h"
#include "host/server/PracticeServer.h"

#include <malloc.h>

#include <cstdio>
#include <ctime>

using namespace engine;

namespace {

// A minute is 3600 frames, however long the machine takes for them.
constexpr int second = 60, minute = 60 * second;  // in frames

/// The practice player in his city: in every room somebody is at work, and the HUD lies on top.
class City {
public:
    City() {
        constexpr int64_t noonOfNewYear2026 = 1767268800000;
        // Set before the game launches, so that every run starts from the same time.
        Clock::shared().setWallTime(noonOfNewYear2026);
        game.applicationDidFinishLaunching();
        scenes.doLastSceneClear(SceneController::City);
        scenes.currentSceneId = SceneController::City;
        CCCommonUtils::parseData(server.player());
        NetController::shared()->connect();
        GameConfig::getInstance()->loadConfig();
        scenes.addGUI();
        scenes.loadScene({.id = SceneController::City});
        letAllWork();
        // Popups opened during these 180 frames are removed next, and 60 more frames pass before
        // anything is measured.
        live(3 * second);
        PopupViewController::getInstance()->removeAllPopupView();
        live(second);
    }
    // Runs before the members are destroyed, so window, server and game still exist when the
    // director is told to drop the scene.
    ~City() { Director::shared().runScene(nullptr); }
    City(const City&) = delete;

    void live(int frames) {
        while (frames-- > 0) frame();
    }
    /// From the player's finger to the draw calls handed over.
    void frame() {
        Director::shared().step();
        window->present();
    }
    size_t drawCalls() const { return window->renderer().lastFrame().drawCalls; }

private:
    static void letAllWork() {
        auto& state = *GlobalData::shared();
        auto now = double(state.getWorldTime());
        int id = 1000000;  // beyond the player's own queues
        for (auto& [key, building] : state.imperialInfo) {
            // The number grows first, so the queues get 1000001, 1000002 and so on, one for each
            // building.
            auto& queue = state.allQueuesInfo[++id];
            queue.qid = id;
            queue.type = QueueType::Building;
            queue.key = std::to_string(key);
            queue.startTime = now - 600;
            queue.updateTime = now + 36000;
        }
    }

    std::unique_ptr<Window> window = Window::open({.title = "city", .headless = true});
    PracticeServer server;
    GameDelegate game;
    SceneController& scenes = *SceneController::getInstance();
};

/// A finger that goes up and down the screen, so that the castle, the land behind it and all that stands on them move.
class Finger {
public:
    Finger() { EventDispatcher::shared().touchDown(0, {320, m_height}); }
    ~Finger() { EventDispatcher::shared().touchUp(0, {320, m_height}); }
    Finger(const Finger&) = delete;

    void move() {
        // Turns before the height would leave 300 to 800: at 800 the next 804 is too high, so it
        // goes to 796. Up and down again takes 250 moves.
        if (m_height + m_step > 800 || m_height + m_step < 300) m_step = -m_step;
        EventDispatcher::shared().touchMove(0, {320, m_height += m_step});
    }

private:
    float m_height = 300;
    float m_step = 4;
};

// Counts only this thread's time on the processor; waiting and other threads' work are left out.
double processorMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

/// Prints what a frame takes in the quickest of some seconds: noise only ever adds.
void measure(const char* name, const City& city, const std::function<void()>& frame) {
    constexpr int seconds = 10;
    double best = 1e9;
    size_t mostCalls = 0;
    for (int round = 0; round < seconds; ++round) {
        double start = processorMilliseconds();
        for (int i = 0; i < second; ++i) frame();
        best = std::min(best, (processorMilliseconds() - start) / second);
        // Asked once a round, so this is the highest of ten sampled frames, not of all 600.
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

int main() {
    bench::arrangeSurroundings();
    City city;
    measure("city at rest", city, [&] { city.frame(); });
    {
        // The block ends the touch before the long run starts.
        Finger finger;
        measure("city panned", city, [&] {
            finger.move();
            city.frame();
        });
    }
    for (auto* when : {"in ten", "in twenty", "in thirty"}) {
        // Another 36000 frames in the same city, so growth adds up from line to line.
        city.live(10 * minute);
        printSize(when);
    }
}
