#include "game/quests/daily/DailyActiveController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

DailyActiveController* DailyActiveController::shared() { return PlayerObjects::get<DailyActiveController>(); }

void DailyActiveController::getDataFormServer() { notBuilt("ask for the day's tasks"); }
void DailyActiveController::setHasUnlockItem(bool) { notBuilt("look for daily tasks that the castle has opened"); }
