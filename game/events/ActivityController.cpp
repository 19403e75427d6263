#include "game/events/ActivityController.h"

#include "game/app/NotBuilt.h"

ActivityController* ActivityController::getInstance() {
    static ActivityController controller;
    return &controller;
}

void ActivityController::showEnterView() { notBuilt("show what the day offers"); }
