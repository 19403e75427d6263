#include "game/equipment/EquipmentController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

EquipmentController* EquipmentController::getInstance() { return PlayerObjects::get<EquipmentController>(); }

void EquipmentController::addParticleByEqId(engine::Sprite*, int) { notBuilt("add the glow of rare equipment"); }
void EquipmentController::retInitConf(const engine::Dictionary*) { notBuilt("know the rules of the forge"); }
void EquipmentController::retInitData(const engine::Dictionary*) { notBuilt("know the player's equipment"); }
void EquipmentController::addEquip(const engine::Array*) { notBuilt("add new equipment"); }
bool EquipmentController::IsExsitRealEquipBySite(int) const { return notBuilt("look for something to wear"); }
std::string EquipmentController::FindOnEquipBySite(int) const { return notBuilt("find what is worn"); }
bool EquipmentController::isShowEquipTips(int) const { return notBuilt("look for something new to wear"); }
