#include "game/events/LotteryController.h"

#include "game/app/NotBuilt.h"

LotteryController* LotteryController::shared() {
    static LotteryController controller;
    return &controller;
}

engine::Label* LotteryController::getLabelBMfont(int) { return notBuilt("write a prize's multiplier"); }
