#include "game/events/LotteryController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

using namespace engine;

LotteryController* LotteryController::shared() { return PlayerObjects::get<LotteryController>(); }

Label* LotteryController::getLabelBMfont(int) { return notBuilt("write a prize's multiplier"); }
void LotteryController::parseLotteryData(const Dictionary*) { notBuilt("know the state of the lottery"); }
void LotteryController::parseLotteryData2(const Dictionary*) { notBuilt("know the prices of the lottery"); }
