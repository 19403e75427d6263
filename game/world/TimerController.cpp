#include "game/world/TimerController.h"

#include "game/app/PlayerObjects.h"

TimerController* TimerController::getInstance() { return PlayerObjects::get<TimerController>(); }
