#include "game/equipment/EquipScrollPush.h"

#include "game/equipment/EquipmentController.h"

void EquipScrollPush::handleResponse(engine::Dictionary* message) {
    EquipmentController::getInstance()->insertScrollInfo(message->dictionary("params")->text("msg"));
}
