#include "game/world/EnemyInfoController.h"

EnemyInfoController* EnemyInfoController::getInstance() {
    static EnemyInfoController controller;
    return &controller;
}
