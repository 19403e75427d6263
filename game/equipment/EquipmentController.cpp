#include "game/equipment/EquipmentController.h"

#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/QueueController.h"
#include "game/events/PortActController.h"
#include "game/models/GlobalData.h"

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

void EquipmentController::retFinishCrtEquipChina(const Dictionary* params) {
    PortActController::getInstance()->endTimeRwd(params);
    if (!params->has("type")) return;
    int type = params->integer("type");
    if (type == QueueType::Sweep) GlobalData::shared()->sweepRewards = Array::create();
    auto* queues = QueueController::getInstance();
    if (int qid = queues->getQidByType(type); qid != QueueController::noQueue) queues->startFinishQueue(qid, false);
    if (params->has("uuid") && params->has("itemId")) notBuilt("show what the forge has made");
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("quest.stage.update");
}
