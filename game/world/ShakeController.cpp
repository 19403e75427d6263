#include "game/world/ShakeController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

ShakeController* ShakeController::getInstance() { return PlayerObjects::get<ShakeController>(); }

void ShakeController::resetShakeMonsterData(const engine::Dictionary*) { notBuilt("show the monsters that a shake has found"); }
