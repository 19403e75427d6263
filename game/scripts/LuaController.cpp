#include "game/scripts/LuaController.h"

#include "game/app/SceneController.h"

LuaController* LuaController::getInstance() {
    static LuaController controller;
    return &controller;
}

engine::Node* LuaController::getChatNoticeContainer() {
    return SceneController::getInstance()->getCurrentLayerByLevel(SceneController::TutorialLevel);
}
