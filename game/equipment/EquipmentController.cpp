#include "game/equipment/EquipmentController.h"

#include "game/app/NotBuilt.h"

EquipmentController* EquipmentController::getInstance() {
    static EquipmentController controller;
    return &controller;
}

void EquipmentController::addParticleByEqId(engine::Sprite*, int) { notBuilt("add the glow of rare equipment"); }
