#include "game/events/ChristmasActController.h"

#include "game/app/PlayerObjects.h"

ChristmasActController* ChristmasActController::getInstance() { return PlayerObjects::get<ChristmasActController>(); }
