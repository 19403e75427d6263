#include "game/quests/daily/DailyActiveController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

DailyActiveController* DailyActiveController::shared() { return PlayerObjects::get<DailyActiveController>(); }

void DailyActiveController::getDataFormServer() { notBuilt("ask for the day's tasks"); }
void DailyActiveController::setHasUnlockItem(bool) { notBuilt("look for daily tasks that the castle has opened"); }
