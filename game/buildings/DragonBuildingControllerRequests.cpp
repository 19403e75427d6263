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

/// The queue for the work, which is none when gold ends it at once. Nothing when it cannot begin; the player is told why.
std::optional<int> queueFor(const FunBuildInfo& building, int64_t gold, GoldMode mode) {
    int qid = QueueController::noQueue;
    if (mode != GoldMode::All) qid = queues().canMakeItemByType(QueueType::DragonBuilding, building.secondsOfWork());
    if (mode != GoldMode::All && qid == QueueController::noQueue) tell(Text::allWorkersAreBusy);
    else if (gold <= 0 && !hasItemsFor(building)) tell(Text::notEnoughItems);
    else if (checkGold(gold)) return qid;
    return std::nullopt;
}

}  // namespace

bool DragonBuildingController::startOpenFunBuild(int type, int pos, int64_t gold, GoldMode mode) {
    auto building = FunBuildInfo::planned(type, pos);
    auto qid = queueFor(building, gold, mode);
    if (!DragonBuilding::isOne(type) || !qid || state().dragonBuildings.contains(getBuildKey(type, pos))) return false;
    building.itemId = getBuildKey(type, pos);
    BuildingWork::begin(building, BuildingState::ConstructionRequested, building.secondsOfWork());
    state().dragonBuildings[building.itemId] = building;
    auto* command = new DragonBuildCreate(type, pos, mode);
    command->setAdvance(pay(building));
    send(command, building, *qid, BuildingState::ConstructionError);
    return true;
}

bool DragonBuildingController::startUpFunBuild(int key, int64_t gold, GoldMode mode) {
    auto& building = getFunbuildById(key);
    if (building.uuid.empty() || building.state != BuildingState::Idle) return false;
    auto qid = queueFor(building, gold, mode);
    if (!qid) return false;
    BuildingWork::begin(building, BuildingState::Upgrading, building.secondsOfWork());
    auto* command = new DragonBuildUpgradeCommand(building.uuid, mode);
    command->setAdvance(pay(building));
    send(command, building, *qid, BuildingState::UpgradeError);
    return true;
}

bool DragonBuildingController::startDestroyBuild(int key) {
    auto& building = getFunbuildById(key);
    int qid = queues().canMakeItemByType(QueueType::DragonBuilding, int(building.destroyTime));
    if (qid == QueueController::noQueue) tell(Text::allWorkersAreBusy);
    if (qid == QueueController::noQueue || building.num <= 1 || building.state != BuildingState::Idle) return false;
    BuildingWork::begin(building, BuildingState::Demolishing, building.destroyTime);
    send(new DragonBuildDestroyCommand(building.uuid), building, qid, DragonBuilding::demolitionError);
    return true;
}

void DragonBuildingController::send(CommandBase* command, const FunBuildInfo& building, int qid, int stateOnFailure) {
    int key = building.itemId;
    queues().updateQueueInfo(qid, building.workEndTime, key);
    post("msg_show_time_bar", IntValue::create(key));
    command->setFailCallback(Callback::create(this, [=, this](Object*) {
        endQueue(key, false);
        if (state().dragonBuildings.contains(key)) getFunbuildById(key).state = stateOnFailure;
    }));
    command->sendAndRelease();
}

void DragonBuildingController::settle(const Dictionary* params, GoldMode mode, const char* guideStep) {
    bool isPaid = state().playerInfo.readGold(params, "remainGold");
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
    int key = int(integerOf(job));
    auto& building = getFunbuildById(key);
    building.workEndTime = queues().getFinishTimeByKey(job);
    params->dictionary("itemObj")->readIfPresent("uuid", building.uuid);
    post("msg_check_time", IntValue::create(key));
    return key;
}

bool DragonBuildingController::costCD(int key, std::string_view itemId, int64_t gold) {
    auto& building = getFunbuildById(key);
    int qid = queues().getQueueQidByKey(std::to_string(key));
    int done = stateWhenDone(building);
    bool isRunning = done != building.state && state().dragonBuildingsInSetUp.contains(key);
    if (!isRunning || qid == 0 || !checkGold(gold)) return false;
    auto* item = itemId.empty() ? nullptr : &tools().getToolInfoById(int(integerOf(itemId)));
    if (item && item->getCNT() < 1) {
        tell(Text::notEnoughItems);
        return false;
    }

    auto* takeBack = Callback::create(this, [key, before = building, next = state().dragonBuildingsInSetUp.at(key)](Object*) {
        state().dragonBuildings[key] = before;
        state().dragonBuildingsInSetUp[key] = next;
    });
    if (item) {
        item->setCNT(item->getCNT() - 1);
        building.workEndTime -= double(item->getSpeedUpSeconds());
    }
    bool isDone = !item || building.workEndTime <= gameTime();
    if (isDone) building.state = done;
    constexpr int buildingWork = 1;  // for the statistics
    queues().startCCDQueue(qid, std::string(itemId), isDone, int(gold), fmt::format("{}:{}", key, building.level), buildingWork,
                           {}, 0, takeBack);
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
