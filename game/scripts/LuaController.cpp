#include "game/scripts/LuaController.h"

#include "game/app/NotBuilt.h"

LuaController* LuaController::getInstance() {
    static LuaController controller;
    return &controller;
}

engine::Node* LuaController::getChatNoticeContainer() {
    return notBuilt("show notices of the chat");
}

void LuaController::addSystemUpdate(double, bool, std::string_view, FlyHintType, std::string_view) { notBuilt("announce that the servers go down"); }
