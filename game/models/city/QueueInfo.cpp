#include "game/models/city/QueueInfo.h"

#include "engine/base/Log.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/equipment/EquipmentController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

QueueInfo::QueueInfo(const Dictionary* data) {
    readAll(data, {{"qid", small(qid)}, {"type", small(type)}, {"uuid", uuid}});
    qid += QueueController::getQID(type);
    refresh(data);
}

void QueueInfo::refresh(const Dictionary* data) {
    double rentedUntil = 0;
    readAll(data,
            {{"endTime", gameClock(rentedUntil)}, {"updateTime", gameClock(updateTime)}, {"startTime", gameClock(startTime)}});
    if (rentedUntil > 0) endTime = rentedUntil;
    if (data->has("isHelped")) canHelp = data->integer("isHelped") == 0;
    if (auto* rewards = data->as<Array>("sweepReward")) state().sweepRewards = rewards;
    if (auto* work = data->as<Dictionary>("itemObj")) takeWork(work);
}

void QueueInfo::takeWork(const Dictionary* work) {
    key.clear();
    para = 0;
    allId.clear();
    readAll(work, {{"itemId", small(itemId)}});
    if (itemId == 0) return;

    auto keyOfBuilding = [&](auto* controller) { return std::to_string(controller->getBuildKey(itemId, work->integer("pos"))); };
    switch (type) {
        case QueueType::Building:
        case QueueType::Building2:
        case QueueType::VillageBuilding:
            key = keyOfBuilding(&city());
            city().pushBuildQueue(work);
            break;
        case QueueType::DragonBuilding:
            if (!work->has("pos")) break;
            key = keyOfBuilding(&dragonBuildings());
            dragonBuildings().pushBuildQueue(work);
            break;
        case QueueType::Forging:
            key = QueueController::getKey(itemId, type);
            work->readIfPresent("cost", equipment().forgeCost);
            break;
        case QueueType::Crafting1:
        case QueueType::Crafting2:
        case QueueType::Crafting3: logDebug("add create mate queue data!"); [[fallthrough]];
        case QueueType::Material:
            key = QueueController::getKey(itemId, type);
            readAll(work, {{"para", para}, {"allId", allId}});
            break;
        default:
            if (type >= QueueType::Training && type <= QueueType::Training4 && type != QueueType::March)
                key = QueueController::getKey(itemId, type);
    }
}

bool QueueInfo::isBuilding() const {
    return type == QueueType::Building || type == QueueType::Building2 || type == QueueType::VillageBuilding ||
           type == QueueType::DragonBuilding;
}
