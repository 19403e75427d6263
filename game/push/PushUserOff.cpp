/*
 * Hands `notBuilt` the step that is wanted here; the message itself is not read.
 */
#include "game/push/PushUserOff.h"

#include "game/app/NotBuilt.h"

void PushUserOff::handleResponse(engine::Dictionary*) { notBuilt("stop the game, as the account is in use elsewhere"); }
