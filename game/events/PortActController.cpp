#include "game/events/PortActController.h"

#include "game/app/NotBuilt.h"

PortActController* PortActController::getInstance() {
    static PortActController controller;
    return &controller;
}

bool PortActController::isCanRwd() const { return notBuilt("know whether the port's reward is ready"); }
