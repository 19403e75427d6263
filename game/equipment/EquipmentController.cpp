#include "game/equipment/EquipmentController.h"

#include "game/app/NotBuilt.h"

EquipmentController* EquipmentController::getInstance() {
    static EquipmentController controller;
    return &controller;
}

void EquipmentController::addParticleByEqId(engine::Sprite*, int) { notBuilt("add the glow of rare equipment"); }
void EquipmentController::startFinishCrtEquip(const std::string&) { notBuilt("collect a forged piece"); }
bool EquipmentController::isForgeOpen() const { return notBuilt("know whether the forge is open"); }
bool EquipmentController::isWorkshopShown(int) const { return notBuilt("know whether the player watches the forge"); }
