#include "game/lord/TalentController.h"

#include "game/app/PlayerObjects.h"

TalentController* TalentController::getInstance() { return PlayerObjects::get<TalentController>(); }
