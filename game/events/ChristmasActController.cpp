#include "game/events/ChristmasActController.h"

#include "game/base/PlayerObjects.h"

ChristmasActController* ChristmasActController::getInstance() { return PlayerObjects::get<ChristmasActController>(); }
