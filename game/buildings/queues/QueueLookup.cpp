#include "game/buildings/queues/QueueLookup.h"

#include "engine/base/Log.h"
#include "game/base/Lists.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueStatus.h"
#include "game/common/Queues.h"
#include "game/models/State.h"

#include <algorithm>

using namespace engine;
using namespace QueueStatus;

namespace {

template <class Fits>
QueueInfo* firstQueue(Fits fits) {
    for (auto& [qid, queue] : state().allQueuesInfo)
        if (fits(queue)) return &queue;
    return nullptr;
}

/// Whether a queue can take new work. Builders go on by themselves; the server is told of the end of other work first.
bool isFree(const QueueInfo& queue) { return !isHidden(queue) && (queue.key.empty() || (queue.isBuilding() && isOver(queue))); }
bool isBusy(const QueueInfo& queue) { return !isHidden(queue) && (!queue.key.empty() || queue.updateTime > gameTime()); }

bool isVillagePlace(int pos) { return pos >= FunBuildInfo::firstVillagePos; }

/// Whether work on a building has been ordered, and the server has not yet said which builder does it. In a village nothing is
/// built by a builder: it is only upgraded.
bool awaitsBuilder(const FunBuildInfo& building) {
    bool isNew = building.state == BuildingState::ConstructionRequested || building.state == BuildingState::Constructing;
    bool isOrdered = building.state == BuildingState::Upgrading || (isNew && !isVillagePlace(building.pos));
    bool isDoneAtOnce = building.isTimeBarPending;
    return isOrdered && !isDoneAtOnce && !QueueLookup::findWorkOn(building.itemId);
}

/// Whether the same builders serve two places: the castle has some, and each village its own.
bool shareBuilders(int pos, int other) {
    constexpr int castle = 0;
    auto homeOfBuilders = [](int at) { return isVillagePlace(at) ? FunBuildController::villagePosOf(at) : castle; };
    return homeOfBuilders(pos) == homeOfBuilders(other);
}

/// How many free builders of a place are about to be busy.
int64_t countPromised(int type, int pos) {
    if (type != QueueType::Building && type != QueueType::VillageBuilding) return 0;
    return std::ranges::count_if(
        state().imperialInfo, [=](auto& entry) { return shareBuilders(entry.second.pos, pos) && awaitsBuilder(entry.second); });
}

/// Whether a queue is the one of the village that a place lies in: its last digit counts the villages.
bool servesVillageOf(const QueueInfo& queue, int pos) {
    constexpr int firstVillageNumber = 3;
    return queue.qid % 10 == FunBuildController::villagePosOf(pos) - FunBuildInfo::firstVillagePos + firstVillageNumber;
}

}  // namespace

// By what names them

QueueInfo* QueueLookup::findQueue(std::optional<int> qid) { return qid ? findIn(state().allQueuesInfo, *qid) : nullptr; }

QueueInfo* QueueLookup::findByUuid(const std::string& uuid) {
    return firstQueue([&](auto& queue) { return queue.uuid == uuid; });
}

std::optional<int> QueueLookup::qidOf(const Dictionary* data) {
    int type = data->integer("type"), number = data->integer("qid");
    constexpr int most = 1'000'000;
    bool isSmall = type >= 0 && type < most && number >= 0 && number < most;
    if (!expect(isSmall, "a queue's type and number are small")) return std::nullopt;
    return getQID(type) + number;
}

// By their work

QueueInfo* QueueLookup::findWorkOn(const std::string& key) {
    return firstQueue([&](auto& queue) { return hasWork(queue) && queue.key == key; });
}

double QueueLookup::getFinishTimeByKey(const std::string& key) {
    auto* queue = findWorkOn(key);
    return queue ? queue->updateTime : 0;
}

int QueueLookup::getItemId(const std::string& key) { return int(integerOf(key) / 100); }

FunBuildInfo* QueueLookup::findBuilding(const QueueInfo& queue) {
    if (!queue.isBuilding()) return nullptr;
    auto& buildings = queue.type == QueueType::DragonBuilding ? state().dragonBuildings : state().imperialInfo;
    return findIn(buildings, intOf(queue.key));
}

FunBuildInfo* QueueLookup::findPromised(int pos) {
    for (auto& [key, building] : state().imperialInfo)
        if (shareBuilders(building.pos, pos) && awaitsBuilder(building)) return &building;
    return nullptr;
}

int QueueLookup::workplaceOf(int type) {
    for (auto& [key, building] : state().imperialInfo)
        if (CCCommonUtils::getQueueTypeByBuildType(building.type) == type) return city().getMaxLvBuildByType(building.type);
    return 0;
}

// By what they could do

QueueInfo* QueueLookup::findOfType(int type) {
    return firstQueue([=](auto& queue) { return queue.type == type; });
}

QueueInfo* QueueLookup::findFree(int type, int seconds, int pos) {
    return firstQueue([=, promised = countPromised(type, pos)](auto& queue) mutable {
        bool lasts = queue.endTime == 0 || queue.endTime - gameTime() >= seconds;
        bool isHere = pos == anywhere || servesVillageOf(queue, pos);
        return queue.type == type && isFree(queue) && lasts && isHere && promised-- <= 0;
    });
}

QueueInfo* QueueLookup::findFreeBuilder(int pos, int seconds) {
    return isVillagePlace(pos) ? findFree(QueueType::VillageBuilding, seconds, pos) : findFree(QueueType::Building, seconds);
}

QueueInfo* QueueLookup::findBusy(int type, int pos) {
    QueueInfo* first = nullptr;
    for (auto& [qid, queue] : state().allQueuesInfo) {
        bool fits = queue.type == type && isBusy(queue) && (pos == anywhere || servesVillageOf(queue, pos));
        if (fits && (!first || queue.updateTime < first->updateTime)) first = &queue;
    }
    return first;
}

QueueInfo* QueueLookup::findBusyBuilder(int pos) {
    return isVillagePlace(pos) ? findBusy(QueueType::VillageBuilding, pos) : findBusy(QueueType::Building);
}

QueueInfo* QueueLookup::findDone(int type) {
    return firstQueue([=](auto& queue) { return queue.type == type && isOver(queue); });
}

QueueInfo* QueueLookup::getRentableQueue(int type, std::optional<int> wantedQid) {
    constexpr int castleLevelOfRent = 3;
    auto* wanted = findQueue(wantedQid);
    if (wanted && wanted->endTime != 0) return wanted;
    if (type != QueueType::Building) return nullptr;
    auto* second = findQueue(getQID(QueueType::Building) + 2);
    bool isRentOver = second && second->key.empty() && second->endTime != 0 && second->endTime <= gameTime();
    return isRentOver && city().getMainCityLv() >= castleLevelOfRent ? second : nullptr;
}

int QueueLookup::getQueueNumByType(int type) {
    return int(std::ranges::count_if(state().allQueuesInfo, [=](auto& entry) {
        auto& queue = entry.second;
        return queue.type == type && isRunning(queue);
    }));
}
