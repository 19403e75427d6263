#include "game/equipment/EquipmentController.h"

#include "game/app/NotBuilt.h"

EquipmentController* EquipmentController::getInstance() {
    static EquipmentController controller;
    return &controller;
}

void EquipmentController::addParticleByEqId(engine::Sprite*, int) { notBuilt("add the glow of rare equipment"); }
bool EquipmentController::IsExsitRealEquipBySite(int) const { return notBuilt("look for something to wear"); }
std::string EquipmentController::FindOnEquipBySite(int) const { return notBuilt("find what is worn"); }
bool EquipmentController::isShowEquipTips(int) const { return notBuilt("look for something new to wear"); }
