#include "game/lord/TalentController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

TalentController* TalentController::getInstance() { return PlayerObjects::get<TalentController>(); }

void TalentController::initController(const engine::Dictionary*) { notBuilt("know the lord's talents"); }
