#include "game/app/SceneController.h"

#include "game/app/NotBuilt.h"

SceneController* SceneController::getInstance() {
    static SceneController controller;
    return &controller;
}

void SceneController::gotoLoading(bool) {
    currentSceneId = 0;
    notBuilt("show the loading scene");
}
