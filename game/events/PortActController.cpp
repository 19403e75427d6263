#include "game/events/PortActController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

PortActController* PortActController::getInstance() { return PlayerObjects::get<PortActController>(); }

bool PortActController::isCanRwd() const { return notBuilt("know whether the port's reward is ready"); }
