#include "game/events/ActivityController.h"

#include "game/app/PlayerObjects.h"

ActivityController* ActivityController::getInstance() { return PlayerObjects::get<ActivityController>(); }
