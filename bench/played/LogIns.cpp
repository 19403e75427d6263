#include "bench/played/Measurements.h"
#include "bench/played/Player.h"
#include "engine/system/HttpClient.h"
#include "game/login/LogoutCommand.h"
#include "host/desktop/PressOn.h"

#include <GLES2/gl2.h>

using namespace engine;

namespace {

/// Goes in by the loading scene's buttons, sees city and world, and logs out again. One frame of each scene is drawn.
class Visitor : public bench::Player {
public:
    using Player::Player;

    void visit() {
        liveUntil(SceneController::City, pressOn);
        PlayedGame::dismissGreetings();
        draw();
        scenes().gotoScene(SceneController::World);
        liveUntil(SceneController::World);
        PlayedGame::hurry(1);
        draw();
        (new LogoutCommand)->sendAndRelease();
        liveUntil(SceneController::Loading);
        PlayedGame::hurry(1);
        draw();
    }

private:
    /// A driver that falls behind holds on to deleted textures, which would count as the game's memory.
    void draw() {
        live(1);
        glFinish();
    }

    void liveUntil(
        int scene, const std::function<void()>& act = [] {}) {
        for (int glances = 0; scenes().currentSceneId != scene; ++glances) {
            if (glances == 300) throw std::runtime_error(fmt::format("scene {} is not reached", scene));
            act();
            HttpClient::shared().finishRequests();
            PlayedGame::hurry(0.2f);
        }
    }
};

}  // namespace

void bench::measureLogIns(Window& window) {
    Visitor visitor(window);
    for (int visits = 1; visits <= 1000; ++visits) {
        visitor.visit();
        if (visits == 10 || visits % 100 == 0) Player::printSize(fmt::format("{} log-ins", visits));
    }
}
