#include "game/lord/TalentController.h"

TalentController* TalentController::getInstance() {
    static TalentController controller;
    return &controller;
}
