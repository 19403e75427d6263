#include "game/lord/TalentController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

TalentController* TalentController::getInstance() { return PlayerObjects::get<TalentController>(); }

void TalentController::initController(const engine::Dictionary*) { notBuilt("know the lord's talents"); }
