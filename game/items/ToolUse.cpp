/*
 * Answers these calls on ToolController with notBuilt and a phrase naming the action; nothing is
 * looked up or sent here. Functions with a result pass on what notBuilt returns, the void ones
 * drop it.
 */
#include "game/app/NotBuilt.h"
#include "game/items/ToolController.h"

using namespace engine;

bool ToolController::useTool(int, int, bool, bool) { return notBuilt("use an item"); }
bool ToolController::checkUseStateTool(int, Callback*) { return notBuilt("ask before a status is replaced"); }
void ToolController::onOkUse() { notBuilt("replace a status"); }
void ToolController::retUseTool(const Dictionary*) { notBuilt("take the effect of an item"); }
bool ToolController::useItemChnageName(int, const std::string&) { return notBuilt("change the player's name"); }
bool ToolController::useItemChnagePic(int, const std::string&) { return notBuilt("change the player's picture"); }
void ToolController::flyToolReward(int) { notBuilt("let an item fly into the bag"); }
