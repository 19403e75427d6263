#include "game/troops/TroopsController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

TroopsController* TroopsController::getInstance() { return PlayerObjects::get<TroopsController>(); }

void TroopsController::initDefenceData(const engine::Dictionary*) { notBuilt("know who stands on the wall"); }
