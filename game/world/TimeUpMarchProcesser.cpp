/*
 * Hands out the one processer kept among the player's objects; WorldController clears it when the
 * player returns.
 */
#include "game/world/TimeUpMarchProcesser.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

TimeUpMarchProcesser* TimeUpMarchProcesser::getInstance() { return PlayerObjects::get<TimeUpMarchProcesser>(); }

void TimeUpMarchProcesser::clear() { notBuilt("forget the marches that are overdue"); }
