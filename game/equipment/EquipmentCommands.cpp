#include "game/equipment/EquipmentCommands.h"

#include "game/app/GameController.h"
#include "game/equipment/EquipmentController.h"

void HavestEquipCommand::handleReply(engine::Dictionary* params) {
    GameController::getInstance()->removeWaitInterface();
    EquipmentController::getInstance()->retFinishCrtEquipChina(params);
    CommandBase::handleReply(params);
}
