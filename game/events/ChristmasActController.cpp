#include "game/events/ChristmasActController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

ChristmasActController* ChristmasActController::getInstance() { return PlayerObjects::get<ChristmasActController>(); }

void ChristmasActController::pushSocksMsg(const engine::Dictionary*) { notBuilt("give what was put into the stocking"); }
