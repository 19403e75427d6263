#include "game/quests/tutorial/TaskGuideController.h"

#include "game/app/CCSafeObject.h"
#include "game/app/NotBuilt.h"

TaskGuideController* TaskGuideController::share() {
    static CCSafeObject<TaskGuideController> controller = engine::make<TaskGuideController>();
    return controller;
}

void TaskGuideController::addForTaskGuide(engine::Node*) { notBuilt("point at what a quest asks for"); }
