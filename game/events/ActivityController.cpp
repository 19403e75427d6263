#include "game/events/ActivityController.h"

ActivityController* ActivityController::getInstance() {
    static ActivityController controller;
    return &controller;
}
