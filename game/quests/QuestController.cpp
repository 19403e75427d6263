#include "game/quests/QuestController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

using namespace engine;

QuestController* QuestController::getInstance() { return PlayerObjects::get<QuestController>(); }

void QuestController::initQuest(const Array*) { notBuilt("know the player's quests"); }
void QuestController::initCKFTask(const Array*) { notBuilt("know the quests of the fight between kingdoms"); }
void QuestController::initSDTask(const Array*) { notBuilt("know the quests of the first seven days"); }
QuestInfo* QuestController::getRecommendQuest(bool) const { return notBuilt("recommend a quest"); }
bool QuestController::goToQuestTarget(const QuestInfo*, bool) { return notBuilt("lead the player to a quest's target"); }
