/*
 * Answers the calls that finish, speed up, cancel, rent, open and collect from queues, and those
 * that take the replies, by handing notBuilt a phrase for the action. The parameters are left
 * unnamed because no body reads them: no queue, cost or Dictionary is touched here. Each body
 * stands alone, so the calls share no state here and need no order among themselves.
 */
#include "game/app/NotBuilt.h"
#include "game/buildings/QueueController.h"

using namespace engine;

void QueueController::ResetNoticeParam(int, int) { notBuilt("schedule the notices of queues anew"); }
void QueueController::startFinishQueue(int, bool) { notBuilt("end a queue's work"); }
void QueueController::endFinishQueue(const Dictionary*) { notBuilt("hear that a queue is done"); }
void QueueController::startCCDQueue(int, const std::string&, bool, int, const std::string&, int, const std::string&, int, Callback*) {
    notBuilt("speed a queue up");
}
void QueueController::endCCDQueue(const Dictionary*, const std::string&) { notBuilt("take a queue's new times"); }
void QueueController::startCancelQueue(int) { notBuilt("cancel a queue's work"); }
void QueueController::endCancelQueue(const Dictionary*) { notBuilt("take back what cancelled work has cost"); }
void QueueController::rentQueue(int, int, bool) { notBuilt("rent a queue"); }
void QueueController::endRentQueue(const Dictionary*) { notBuilt("use a rented queue"); }
void QueueController::startOpenQueue(const std::string&) { notBuilt("open a queue"); }
// Passes the same phrase as endOpenQueue, so the phrase alone does not tell which of the two was
// called.
void QueueController::openQueue(const Dictionary*) { notBuilt("use an opened queue"); }
void QueueController::endOpenQueue(const Dictionary*) { notBuilt("use an opened queue"); }
void QueueController::refreshMateQueue(int) { notBuilt("refresh the material workshop's queue"); }
void QueueController::endRefreshMateQueue(const Dictionary*) { notBuilt("refresh the material workshop's queue"); }
void QueueController::collectSolider(int, int) { notBuilt("collect trained soldiers"); }
void QueueController::autoHavestEquip(int, int) { notBuilt("collect forged equipment"); }
void QueueController::autoHavestMateTool(int, int) { notBuilt("collect made materials"); }
void QueueController::showHintByType(int, int) { notBuilt("tell of a building's new level"); }
