#include "game/events/PortActController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

PortActController* PortActController::getInstance() { return PlayerObjects::get<PortActController>(); }

void PortActController::parseTimeDiv(const engine::Dictionary*) { notBuilt("know what time spent in the game brings"); }
void PortActController::initNewPlayerDailyRwdData(const engine::Dictionary*) { notBuilt("know the rewards of a new player's days"); }
bool PortActController::isCanRwd() const { return notBuilt("know whether the port's reward is ready"); }
