#include "game/scripts/LuaController.h"

#include "game/app/NotBuilt.h"
#include "game/app/SceneController.h"

LuaController* LuaController::getInstance() {
    static LuaController controller;
    return &controller;
}

engine::Node* LuaController::getChatNoticeContainer() {
    return SceneController::getInstance()->getCurrentLayerByLevel(SceneController::TutorialLevel);
}

bool LuaController::checkLuaValid(std::string_view, std::string_view, std::string_view) { return notBuilt("look for a script"); }
engine::Rect LuaController::createExchangeAdvCell(engine::Node*, std::string_view) { return notBuilt("run the script of an advertisement"); }

void LuaController::addSystemUpdate(double, bool, std::string_view, FlyHintType, std::string_view) {
    notBuilt("announce that the servers go down");
}
