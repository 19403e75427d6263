#include "game/events/SocialController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

SocialController* SocialController::getInstance() { return PlayerObjects::get<SocialController>(); }

void SocialController::parse(const engine::Dictionary*) { notBuilt("know how the treasure mine stands"); }
