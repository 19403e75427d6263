#include "game/equipment/EquipmentCommands.h"

#include "game/app/GameController.h"
#include "game/equipment/EquipmentController.h"

void HavestEquipCommand::handleSuccess(engine::Dictionary* params) {
    GameController::getInstance()->removeWaitInterface();
    EquipmentController::getInstance()->retFinishCrtEquipChina(params);
}

void HavestEquipCommand::handleFailure() { GameController::getInstance()->removeWaitInterface(); }
