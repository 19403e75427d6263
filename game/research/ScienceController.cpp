#include "game/research/ScienceController.h"

ScienceController* ScienceController::getInstance() {
    static ScienceController controller;
    return &controller;
}
