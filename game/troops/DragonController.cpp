#include "game/troops/DragonController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

DragonController* DragonController::getInstance() { return PlayerObjects::get<DragonController>(); }

void DragonController::setDragonDataFromServer(const engine::Dictionary*) { notBuilt("know the player's dragons"); }
