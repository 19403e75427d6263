#include "game/equipment/EquipmentController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

EquipmentController* EquipmentController::getInstance() { return PlayerObjects::get<EquipmentController>(); }

void EquipmentController::addParticleByEqId(engine::Sprite*, int) { notBuilt("add the glow of rare equipment"); }
