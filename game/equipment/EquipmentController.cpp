#include "game/equipment/EquipmentController.h"

EquipmentController* EquipmentController::getInstance() {
    static EquipmentController controller;
    return &controller;
}
