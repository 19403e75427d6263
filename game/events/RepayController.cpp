/*
 * Hands out the player's one object for purchase events; its operations ignore their arguments,
 * keep no state and only pass `notBuilt` a phrase naming what they stand for.
 */
#include "game/events/RepayController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

using namespace engine;

RepayController* RepayController::getInstance() { return PlayerObjects::get<RepayController>(); }

void RepayController::initRepayInfo(const Dictionary*) { notBuilt("know what purchases bring back"); }
void RepayController::initSevenReward(const Dictionary*) { notBuilt("know the purchase rewards of seven days"); }
void RepayController::initNewYearReward(const Dictionary*) { notBuilt("know the purchase rewards of the new year"); }
void RepayController::addPoint(int) { notBuilt("count a purchase for the event"); }
