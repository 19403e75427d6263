#include "game/lord/TalentController.h"

#include "game/app/NotBuilt.h"

TalentController* TalentController::getInstance() {
    static TalentController controller;
    return &controller;
}

void TalentController::initController(const engine::Dictionary*) { notBuilt("know the lord's talents"); }
