#include "game/quests/QuestController.h"

QuestController* QuestController::getInstance() {
    static QuestController controller;
    return &controller;
}
