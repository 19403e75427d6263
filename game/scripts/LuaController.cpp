#include "game/scripts/LuaController.h"

#include "game/app/SceneController.h"
#include "game/base/NotBuilt.h"

LuaController* LuaController::getInstance() {
    static LuaController controller;
    return &controller;
}

void LuaController::readLoginReply(const engine::Dictionary*) { notBuilt("know which scripts the server offers"); }

engine::Node* LuaController::getChatNoticeContainer() {
    return SceneController::getInstance()->getCurrentLayerByLevel(SceneController::TutorialLevel);
}

bool LuaController::checkLuaValid(std::string_view, std::string_view, std::string_view) { return notBuilt("look for a script"); }
engine::Rect LuaController::createExchangeAdvCell(engine::Node*, std::string_view) {
    return notBuilt("run the script of an advertisement");
}

void LuaController::addSystemUpdate(double, bool, std::string_view, FlyHintType, std::string_view) {
    notBuilt("announce that the servers go down");
}
void LuaController::initExchangeGiftInfo(const engine::Array*) { notBuilt("know which gold packs were given away"); }
void LuaController::updateExchangeGiftInfo(const std::string&, const std::string&, double) { notBuilt("remember a gold pack given away"); }
void LuaController::toSelectUser(const std::string&, bool, int) { notBuilt("choose who gets a gold pack"); }
void LuaController::backCMD(std::string_view, engine::Dictionary*) { notBuilt("answer a script"); }
