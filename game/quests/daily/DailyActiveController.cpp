#include "game/quests/daily/DailyActiveController.h"

#include "game/app/NotBuilt.h"

DailyActiveController* DailyActiveController::getInstance() {
    static DailyActiveController controller;
    return &controller;
}

void DailyActiveController::setHasUnlockItem(bool) { notBuilt("look for daily tasks that the castle has opened"); }
