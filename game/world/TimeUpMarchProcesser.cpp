#include "game/world/TimeUpMarchProcesser.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

TimeUpMarchProcesser* TimeUpMarchProcesser::getInstance() { return PlayerObjects::get<TimeUpMarchProcesser>(); }

void TimeUpMarchProcesser::clear() { notBuilt("forget the marches that are overdue"); }
