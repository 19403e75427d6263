#include "game/world/TimerController.h"

#include "game/base/PlayerObjects.h"

TimerController* TimerController::getInstance() { return PlayerObjects::get<TimerController>(); }
