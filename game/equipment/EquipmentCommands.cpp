#include "game/equipment/EquipmentCommands.h"

#include "game/equipment/EquipmentController.h"

void HavestEquipCommand::handleSuccess(engine::Dictionary* params) {
    EquipmentController::getInstance()->retFinishCrtEquipChina(params);
}
