/*
 * Passes the line of news under "msg" in the push's "params" to the equipment controller.
 */
#include "game/equipment/EquipScrollPush.h"

#include "game/equipment/EquipmentController.h"

void EquipScrollPush::handleResponse(engine::Dictionary* message) {
    equipment().insertScrollInfo(message->dictionary("params")->text("msg"));
}
