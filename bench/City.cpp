#include "bench/Comparison.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "engine/system/Clock.h"
#include "engine/system/Window.h"
#include "game/app/GameController.h"
#include "game/app/GameDelegate.h"
#include "game/app/PlayerObjects.h"
#include "game/app/PopupViewController.h"
#include "game/app/SceneController.h"
#include "game/city/GameConfig.h"
#include "game/initdata/InitData.h"
#include "game/models/GlobalData.h"
#include "game/net/NetController.h"
#include "host/server/PracticeServer.h"

#include <ctime>

using namespace engine;

namespace {

constexpr double quarterOfAFrame = 0.004;  // what the city may take, so that a phone stays cool

/// The practice player in his city: whoever can be at work is, and the HUD lies on top.
class City {
public:
    City() {
        constexpr int64_t noonOfNewYear2026 = 1767268800000;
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
        for (int i = 0; i < 180; ++i) frame();
        PopupViewController::getInstance()->removeAllPopupView();
        for (int i = 0; i < 60; ++i) frame();
    }
    ~City() {
        scenes.removeGUI();
        scenes.currentSceneId = SceneController::Loading;
        scenes.setRootScene(nullptr);
        Director::shared().runScene(nullptr);
        NetController::shared()->clearAllRequest();
        NetController::purgeShared();
        GameController::purgeData();
        PlayerObjects::purge();
        GameConfig::getInstance()->purgeData();
        GlobalData::purgeData();
        releaseFrameObjects();
        Clock::shared().followSystem();
    }
    City(const City&) = delete;

    /// From the player's finger to the draw calls handed over.
    void frame() {
        Director::shared().step();
        window->present();
    }

private:
    static void letAllWork() {
        auto& state = *GlobalData::shared();
        auto now = state.getWorldTime();
        for (auto& [id, queue] : state.allQueuesInfo) {
            queue.startTime = now - 600;
            queue.updateTime = now + 36000;
        }
    }

    std::unique_ptr<Window> window = Window::open({.title = "city", .headless = true});
    PracticeServer server;
    GameDelegate game;
    SceneController& scenes = *SceneController::getInstance();
};

void cityAtRest(benchmark::State& state) {
    City city;
    for (auto _ : state) city.frame();
}

/// A finger goes up and down the screen, so that the castle, the land behind it and all that stands on them move.
void cityWhilePanning(benchmark::State& state) {
    City city;
    auto& input = EventDispatcher::shared();
    float height = 300;
    input.touchDown(0, {320, height});
    for (float step = 4; auto _ : state) {
        if (height + step > 800 || height + step < 300) step = -step;
        input.touchMove(0, {320, height += step});
        city.frame();
    }
    input.touchUp(0, {320, height});
    city.frame();
}

double processorTime() { return double(std::clock()) / CLOCKS_PER_SEC; }

void allowance(benchmark::State& state) {
    for (auto _ : state)
        for (double end = processorTime() + quarterOfAFrame; processorTime() < end;) {
        }
}
const bool rest = bench::compare("city", cityAtRest, allowance);
const bool panning = bench::compare("city panned", cityWhilePanning, allowance);

}  // namespace
