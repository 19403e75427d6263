#include "game/equipment/EquipmentController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

using namespace engine;

EquipmentController* EquipmentController::getInstance() { return PlayerObjects::get<EquipmentController>(); }

void EquipmentController::addParticleByEqId(engine::Sprite*, int) { notBuilt("add the glow of rare equipment"); }
void EquipmentController::startFinishCrtEquip(const std::string&) { notBuilt("collect a forged piece"); }
bool EquipmentController::isForgeOpen() const { return notBuilt("know whether the forge is open"); }
bool EquipmentController::isWorkshopShown(int) const { return notBuilt("know whether the player watches the forge"); }
void EquipmentController::retInitConf(const engine::Dictionary*) { notBuilt("know the rules of the forge"); }
void EquipmentController::retInitData(const engine::Dictionary*) { notBuilt("know the player's equipment"); }
bool EquipmentController::IsExsitRealEquipBySite(int) const { return notBuilt("look for something to wear"); }
std::string EquipmentController::FindOnEquipBySite(int) const { return notBuilt("find what is worn"); }
bool EquipmentController::isShowEquipTips(int) const { return notBuilt("look for something new to wear"); }
void EquipmentController::addEquip(const engine::Array*) { notBuilt("add new equipment"); }
void EquipmentController::retFinishCrtEquipChina(const Dictionary*) { notBuilt("take what a workshop has made"); }
