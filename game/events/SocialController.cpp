#include "game/events/SocialController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

SocialController* SocialController::getInstance() { return PlayerObjects::get<SocialController>(); }

void SocialController::parse(const engine::Dictionary*) { notBuilt("know how the treasure mine stands"); }
