#include "game/events/LotteryController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

using namespace engine;

LotteryController* LotteryController::getInstance() { return PlayerObjects::get<LotteryController>(); }

void LotteryController::parseLotteryData(const Dictionary*) { notBuilt("know the state of the lottery"); }
void LotteryController::parseLotteryData2(const Dictionary*) { notBuilt("know the prices of the lottery"); }
