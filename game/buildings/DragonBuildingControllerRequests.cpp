#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/BuildingWork.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/city/Buildings.h"
#include "game/ui/dialogs/GoldCheck.h"

using namespace engine;
using namespace BuildingWork;

namespace {

/// The free queue for the work; null also when gold ends it at once.
QueueInfo* queueFor(const FunBuildInfo& building, GoldMode mode) {
    return mode == GoldMode::All ? nullptr : queues().findFree(QueueType::DragonBuilding, building.secondsOfWork());
}

/// Whether the work can begin; the player is told why not.
bool canBegin(const FunBuildInfo& building, const QueueInfo* queue, int64_t gold, GoldMode mode) {
    if (mode != GoldMode::All && !queue) tell(Text::allWorkersAreBusy);
    else if (gold <= 0 && !hasItemsFor(building)) tell(Text::notEnoughItems);
    else return checkGold(gold);
    return false;
}

}  // namespace

bool DragonBuildingController::startOpenFunBuild(int type, int pos, int64_t gold, GoldMode mode) {
    auto building = FunBuildInfo::planned(type, pos);
    auto* queue = queueFor(building, mode);
    if (!canBegin(building, queue, gold, mode) || !DragonBuilding::isOne(type) ||
        state().dragonBuildings.contains(getBuildKey(type, pos)))
        return false;
    building.itemId = getBuildKey(type, pos);
    BuildingWork::begin(building, BuildingState::ConstructionRequested, building.secondsOfWork());
    state().dragonBuildings[building.itemId] = building;
    auto* command = new DragonBuildCreate(type, pos, mode);
    command->setAdvance(pay(building));
    send(command, building, queue, BuildingState::ConstructionError);
    return true;
}

bool DragonBuildingController::startUpFunBuild(int key, int64_t gold, GoldMode mode) {
    auto& building = getFunbuildById(key);
    if (building.uuid.empty() || building.state != BuildingState::Idle) return false;
    auto* queue = queueFor(building, mode);
    if (!canBegin(building, queue, gold, mode)) return false;
    BuildingWork::begin(building, BuildingState::Upgrading, building.secondsOfWork());
    auto* command = new DragonBuildUpgradeCommand(building.uuid, mode);
    command->setAdvance(pay(building));
    send(command, building, queue, BuildingState::UpgradeError);
    return true;
}

bool DragonBuildingController::startDestroyBuild(int key) {
    auto& building = getFunbuildById(key);
    auto* queue = queues().findFree(QueueType::DragonBuilding, int(building.destroyTime));
    if (!queue) tell(Text::allWorkersAreBusy);
    if (!queue || building.num <= 1 || building.state != BuildingState::Idle) return false;
    BuildingWork::begin(building, BuildingState::Demolishing, building.destroyTime);
    send(new DragonBuildDestroyCommand(building.uuid), building, queue, DragonBuilding::demolitionError);
    return true;
}

void DragonBuildingController::send(CommandBase* command, const FunBuildInfo& building, const QueueInfo* queue,
                                    int stateOnFailure) {
    int key = building.itemId;
    if (queue) queues().updateQueueInfo(queue->qid, building.workEndTime, key);
    post("msg_show_time_bar", IntValue::create(key));
    command->setFailCallback(Callback::create(this, [=, this](Object*) {
        endQueue(key, false);
        if (state().dragonBuildings.contains(key)) getFunbuildById(key).state = stateOnFailure;
    }));
    command->sendAndRelease();
}

void DragonBuildingController::settle(const Dictionary* params, GoldMode mode, const char* guideStep) {
    bool isPaid = player().readGold(params, "remainGold");
    if (mode != GoldMode::All || !isPaid)
        return tellGuide(fmt::format("BC_{}_{}", FunBuildController::typeOfKey(beginWork(params)), guideStep));
    pushBuildQueue(params);
    auto& building = getFunbuildById(getBuildKey(params->integer("itemId"), params->integer("pos")));
    building.state = stateWhenDone(building);
    params->readIfPresent("uuid", building.uuid);
}

/// Answers the building's key.
int DragonBuildingController::beginWork(const Dictionary* params) {
    auto job = queues().addQueueInfo(params);
    int key = intOf(job);
    auto& building = getFunbuildById(key);
    building.workEndTime = queues().getFinishTimeByKey(job);
    params->dictionary("itemObj")->readIfPresent("uuid", building.uuid);
    post("msg_check_time", IntValue::create(key));
    return key;
}

bool DragonBuildingController::costCD(int key, std::string_view itemId, int64_t gold, int count) {
    auto& building = getFunbuildById(key);
    auto* queue = queues().findWorkOn(key);
    int done = stateWhenDone(building);
    bool isRunning = done != building.state && state().dragonBuildingsInSetUp.contains(key);
    if (!isRunning || !queue || !checkGold(gold)) return false;
    auto* item = itemId.empty() ? nullptr : &tools().getToolInfoById(intOf(itemId));
    if (item && item->getCNT() < count) {
        tell(Text::notEnoughItems);
        return false;
    }

    auto* takeBack = Callback::create(this, [key, before = building, next = state().dragonBuildingsInSetUp.at(key)](Object*) {
        state().dragonBuildings[key] = before;
        state().dragonBuildingsInSetUp[key] = next;
    });
    if (item) {
        item->setCNT(item->getCNT() - count);
        building.workEndTime -= double(item->getSpeedUpSeconds() * count);
    }
    bool isDone = !item || building.workEndTime <= gameTime();
    if (isDone) building.state = done;
    queues().startCCDQueue(queue->qid, std::string(itemId), isDone, int(gold), fmt::format("{}:{}", key, building.level),
                           int(SpeedUpFor::Need), {}, item ? count : 0, takeBack);
    return true;
}

bool DragonBuildingController::startGetFunBuildProduct(int key, int kind) {
    auto& building = getFunbuildById(key);
    if (building.uuid.empty()) return false;
    building.refreshTime = gameTime();
    (new DragonCollectCommand(building.uuid, kind == 1))->sendAndRelease();
    return true;
}

void DragonBuildingController::endGetFunBuildProduct(const Dictionary* params) { state().resourceInfo.setResourceData(params); }
