#include "game/buildings/queues/QueueController.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueCommands.h"
#include "game/buildings/queues/QueueStatus.h"
#include "game/buildings/status/CityFall.h"
#include "game/common/PushSettings.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/ForgeViews.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/research/ScienceController.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopReplies.h"
#include "game/world/MapUpdates.h"

#include <utility>
#include <vector>

using namespace engine;
using namespace QueueStatus;

namespace {

/// Ends a queue's old work before it takes new. The server gives it new work as soon as the old is over, and the game may not
/// have seen that yet.
void endFormerWork(const QueueInfo& queue, int newBuilding) {
    bool isDue = hasWork(queue) && !isRunning(queue);
    if (queue.isBuilding() && isDue && integerOf(queue.key) != newBuilding) queues().startFinishQueue(queue.qid, false);
}

/// Tells the forge, the city or the dragon village what a queue works on: they learn of it here.
void handOver(const Dictionary* work, const QueueInfo& queue) {
    if (queue.itemId == 0) return;
    if (queue.type == QueueType::Forging) work->readIfPresent("cost", equipment().forgeCost);
    if (!queue.isBuilding() || queue.key.empty()) return;
    if (queue.type == QueueType::DragonBuilding) dragonBuildings().pushBuildQueue(work);
    else city().pushBuildQueue(work);
}

}  // namespace

QueueController* QueueController::getInstance() { return PlayerObjects::get<QueueController>(); }

QueueController::QueueController() { Scheduler::shared().schedule(this, &QueueController::onEnterFrame, 1); }

std::string QueueController::addQueueInfo(const Dictionary* data, int forcedKey) {
    int type = data->integer("type");
    auto qid = qidOf(data);
    if (!qid) return {};
    auto* known = findQueue(qid);
    bool isNew = !known || known->uuid.empty();
    if (isNew && type == QueueType::Affairs) return {};

    auto& queue = state().allQueuesInfo[*qid];
    auto* work = data->as<Dictionary>("itemObj");
    if (work) endFormerWork(queue, FunBuildController::getBuildKey(work->integer("itemId"), work->integer("pos")));
    if (isNew) queue = QueueInfo(data);
    else queue.refresh(data);
    if (auto* rewards = data->as<Array>("sweepReward")) state().sweepRewards = rewards;
    if (work) {
        handOver(work, queue);
        if (!queue.isBuilding()) post(News::workBegan);
        announceEnd(queue);
    }
    if (forcedKey != 0) queue.key = std::to_string(forcedKey);
    return queue.key;
}

void QueueController::initQueueData(const Dictionary* data) {
    for (auto* queue : recordsOf(data->array("queue")))
        if (queue->integer("type") != QueueType::Affairs) addQueueInfo(queue);
    logInfo("queue end");
}

void QueueController::replaceQueues(const Dictionary* data) {
    if (!data->as<Array>("queue")) return;
    for (auto& [qid, queue] : state().allQueuesInfo)
        if (isRunning(queue)) CCCommonUtils::cancelNotice(qid);
    std::erase_if(state().allQueuesInfo, [](auto& entry) { return !QueueType::isMarch(entry.second.type); });
    state().buildingsInSetUp.clear();
    state().dragonBuildingsInSetUp.clear();
    initQueueData(data);
}

void QueueController::removeQueue(int qid) {
    if (state().allQueuesInfo.erase(qid) > 0) post(News::workEnded);
}

void QueueController::initLoginFinishQueues(const Dictionary* data) {
    auto* finished = data->as<Array>("finishedQueue");
    if (!finished) return;
    loginFinishedQueues.clear();
    for (auto* queue : recordsOf(finished)) loginFinishedQueues[queue->text("qUuid")] = queue->text("itemId");
    logInfo("login finish queue end");
}

std::string QueueController::getLoginFinishQueueUuId(int type) const {
    for (auto& [uuid, item] : loginFinishedQueues) {
        auto* queue = findByUuid(uuid);
        if (queue && queue->type == type) return uuid;
    }
    return {};
}

void QueueController::updateQueueInfo(int qid, double endOfJob, int buildingKey) {
    auto* queue = findQueue(qid);
    if (!queue) return;
    endFormerWork(*queue, buildingKey);
    queue->key = std::to_string(buildingKey);
    queue->updateTime = endOfJob;
    if (queue->type != QueueType::DragonBuilding) queue->itemId = FunBuildController::typeOfKey(buildingKey);
    post(News::workBegan);
}

void QueueController::onEnterFrame(float) {
    endDueWork();
    cancelLateNotices();
    CityFall::endWhatIsOver();
}

void QueueController::endDueWork() {
    std::vector<int> ids;  // what ends may change the list
    for (auto& [qid, queue] : state().allQueuesInfo) ids.push_back(qid);
    for (int qid : ids) {
        auto* queue = findQueue(qid);
        bool isWork = queue && !QueueType::isMarch(queue->type);  // what becomes of a march the map decides
        if (isWork && isOver(*queue)) endWork(*queue);
    }
}

/// Ends work whose time is up, as far as the player need not collect what it has made.
void QueueController::endWork(QueueInfo& queue) {
    queue.canHelp = true;
    switch (queue.type) {
        case QueueType::VillageBuilding:
            endBuildingWork(queue);
            refetchMap();
            break;
        case QueueType::Building: endBuildingWork(queue); break;
        case QueueType::Healing:
            if (queue.updateTime != 0) army().startFinishHospital(queue.uuid);
            startFinishQueue(queue.qid, false);
            break;
        case QueueType::Research:
            academy().startFinishScience(getItemId(queue.key), queue.uuid);
            startFinishQueue(queue.qid, false);
            break;
        case QueueType::Forging:
            // The game asks each second until the piece comes: that must neither delay a catch-up nor tell each refusal.
            if (ForgeViews::isForgeOpen() && transport().isAtRest())
                sendAndWait(new HavestEquipCommand(queue.uuid, RefusalNotice::None));
            break;
        case QueueType::Training:
        case QueueType::Training2:
        case QueueType::Training3:
        case QueueType::Training4:
        case QueueType::Fort:
        case QueueType::Material:
        case QueueType::DragonBuilding:
        case QueueType::DragonEgg:
        case QueueType::DragonBirth: break;
        default: queue.key.clear(); post(News::workEnded);
    }
}

/// Ends due work on a building. The player hears of that as of work that he has hastened, but for a demolition.
void QueueController::endBuildingWork(const QueueInfo& queue) {
    auto* building = findBuilding(queue);
    int key = building && building->state != BuildingState::Demolishing ? intOf(queue.key) : 0;
    startFinishQueue(queue.qid, true);
    showHintByType(key, 0);
}

void QueueController::startFinishQueue(int qid, bool send) {
    auto* queue = findQueue(qid);
    if (!queue) return;
    auto job = std::exchange(queue->key, {}), uuid = queue->uuid;
    queue->updateTime = queue->startTime = 0;
    queue->canHelp = true;
    post(News::workEnded, boxed(qid));
    if (queue->isBuilding()) {
        city().completeUpOrCreate(intOf(job), false);
        post(News::castleLevelChanged);
        post(News::buildingsChanged);
    }
    if (!send) return;
    // What the work has made counts already, but the server ends the work only when it hears of this.
    sendOrDoubt(new QueueFinishCommand(uuid));
}

void QueueController::endFinishQueue(const Dictionary* params) {
    auto* queue = findNamedIn(params);
    if (!queue) return;
    CCCommonUtils::cancelNotice(queue->qid);
    // News of the army that knew nothing of the healed may have come in between.
    if (queue->type == QueueType::Healing) TreatResultParser::parseResult(params);
    if (queue->type == QueueType::Material) logInfo("finish create mate tool");
    if (queue->type == QueueType::DragonBirth) logInfo("finish bron a dragon");
    if (queue->type == QueueType::DragonEgg) logInfo("finish create a dragon egg");
}

void QueueController::removeQueueByType(int type) {
    for (auto& [qid, queue] : state().allQueuesInfo) {
        if (queue.type == type) queue.updateTime = 0;
    }
}
