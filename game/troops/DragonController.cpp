/*
 * Looks up the dragon keeper in PlayerObjects at each call, and keeps no pointer here.
 */
#include "game/troops/DragonController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

DragonController* DragonController::getInstance() { return PlayerObjects::get<DragonController>(); }

void DragonController::setDragonDataFromServer(const engine::Dictionary*) { notBuilt("know the player's dragons"); }
