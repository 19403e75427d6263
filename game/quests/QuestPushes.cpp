/*
 * Passes the records in the server's pushes on to the controllers of quests, achievements and
 * daily tasks, which keep the state; the handlers keep none.
 */
#include "game/quests/QuestPushes.h"

#include "game/base/Lists.h"
#include "game/quests/AchievementController.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/QuestController.h"

using namespace engine;

void QuestDataPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // A push need not carry all three lists, as a missing one arrives as null and changes nothing.
    quests().updateTask(params->as<Array>("task"));
    quests().updateCKFTask(params->as<Array>("ckfTask"));
    quests().updateSDTask(params->as<Array>("sdTask"));
}

void AchieveCompletePush::handleResponse(Dictionary* message) {
    achievements().updateAchievement(message->dictionary("params")->array("achieve"));
}

void DailyActivePush::handleResponse(Dictionary* message) {
    auto* tasks = message->dictionary("params")->as<Array>("quest");
    // Without a list, or while the daily tasks are closed, points and boxes are left alone too.
    if (!tasks || !dailyTasks().isOpen()) return;
    for (auto* task : recordsOf(tasks)) dailyTasks().updateItemInfo(task->text("id"), task, true);
    dailyTasks().updateActivePoint();
    dailyTasks().updateBoxInfo();
}
