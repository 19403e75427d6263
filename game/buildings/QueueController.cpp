/*
 * Keeps the queues that building, training, healing, research and crafting run in, as a map by
 * queue id inside GlobalData. Data from the server come in through initQueueData and addQueueInfo,
 * which create or refresh a record, settle its key and let the device announce the end of the
 * work. The look-ups scan that map by type, key, uuid or village and share the small tests at the
 * top for what counts as work or as busy. End times are compared with the world time from now(),
 * and news is posted when a queue is taken or removed.
 */
#include "game/buildings/QueueController.h"

#include "game/app/CCDevice.h"
#include "game/app/CCSafeNotificationCenter.h"
#include "game/app/LocalController.h"
#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Names.h"
#include "game/common/PushSettings.h"
#include "game/equipment/EquipmentController.h"
#include "game/models/Fields.h"
#include "game/models/GlobalData.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"

#include <algorithm>

using namespace engine;

namespace {

constexpr const char* hiddenKey = "999";  // the server's mark of a queue that is not the player's to use

std::map<int, QueueInfo>& queues() { return GlobalData::shared()->allQueuesInfo; }
int64_t now() { return GlobalData::shared()->getWorldTime(); }

void post(const char* news, Object* object = nullptr) {
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification(news, object);
}

/// The lowest id of the queues that fit, or `otherwise`.
template <class Fits>
int firstQueue(int otherwise, Fits fits) {
    auto found = std::ranges::find_if(queues(), [&](auto& entry) { return fits(entry.second); });
    return found == queues().end() ? otherwise : found->first;
}

// Looks at the key alone, so work whose time is up still counts until the key is cleared.
bool hasWork(const QueueInfo& queue) { return !queue.key.empty() && queue.key != hiddenKey; }
// A queue without a key is busy too while its time runs: with an end at 500 it is busy at 400 and
// free at 500.
bool isBusy(const QueueInfo& queue) { return queue.key != hiddenKey && (!queue.key.empty() || queue.updateTime > double(now())); }

/// Whether a queue is the one of the village that a place lies in: its last digit counts the villages.
bool servesVillageOf(const QueueInfo& queue, int pos) {
    constexpr int firstVillageNumber = 3;
    // A place from 200 on loses its last digit, so 1034 lies in village 103, while a smaller
    // number is the village itself. The village at firstVillagePos has the queue ending in 3, the
    // next one the queue ending in 4.
    int village = pos < 200 ? pos : pos / 10;
    return queue.qid % 10 == village - FunBuildInfo::firstVillagePos + firstVillageNumber;
}

bool isDragonBuilding(int type) { return type == QueueType::DragonBuilding; }
bool isBuilding(int type) { return type == QueueType::Building || type == QueueType::VillageBuilding || type == QueueType::Building2 || isDragonBuilding(type); }

/// What the notice of a building says: whether it was built or upgraded. Empty when it does neither.
std::string buildingNotice(const QueueInfo& queue) {
    auto& state = *GlobalData::shared();
    // The key of a building's queue is the building's key, but dragon buildings are kept in a map
    // of their own.
    auto& buildings = isDragonBuilding(queue.type) ? state.dragonBuildings : state.imperialInfo;
    auto building = buildings.find(int(integerOf(queue.key)));
    if (building == buildings.end()) return {};
    auto name = CCCommonUtils::getNameById(std::to_string(queue.itemId));
    // The queue does not tell construction from an upgrade, so the building's state decides. A
    // demolition falls to the default and gets no notice.
    switch (building->second.state) {
        case BuildingState::Constructing:
        case BuildingState::ConstructionRequested: return textFor("102116", name);
        case BuildingState::Upgrading: return textFor("102115", name);
        default: return {};
    }
}

/// What the device tells the player when a queue's work is done; empty for nothing.
std::string noticeFor(const QueueInfo& queue) {
    // Fills the name of the queue's item into a text. Healing and the sweep do without, as their
    // texts take no name.
    auto about = [&](const char* text) { return textFor(text, CCCommonUtils::getNameById(std::to_string(queue.itemId))); };
    switch (queue.type) {
        case QueueType::Training:
        case QueueType::Training2:
        case QueueType::Training3:
        case QueueType::Training4: return about("102117");
        case QueueType::Fort: return about("102116");
        case QueueType::Healing: return textFor("103678");
        case QueueType::Research: return about("105660");
        case QueueType::Crafting1: return about("S000282");
        case QueueType::Crafting2: return about("S000283");
        case QueueType::Crafting3: return about("S000284");
        case QueueType::Sweep: return textFor("S000269") + textFor("133109");
        default: return isBuilding(queue.type) ? buildingNotice(queue) : std::string();
    }
}

/// By what the device sorts its notices.
const char* noticeCategory(int type) {
    // Types without a case, such as crafting, get an empty category.
    switch (type) {
        case QueueType::Building:
        case QueueType::VillageBuilding: return "5";
        case QueueType::Training:
        case QueueType::Training2:
        case QueueType::Training3:
        case QueueType::Training4: return "6";
        case QueueType::Fort: return "7";
        case QueueType::Research: return "8";
        default: return "";
    }
}

constexpr int queueNotices = 1;  // their kind among the push settings

// The first setting for queues decides, and "1" is used when there is none.
std::string noticeSound() {
    for (auto& setting : GlobalData::shared()->pushSettingList) {
        if (setting->type == queueNotices) return std::to_string(setting->audio);
    }
    return "1";
}

}  // namespace

QueueController* QueueController::getInstance() { return PlayerObjects::get<QueueController>(); }

QueueController::QueueController() { Scheduler::shared().schedule(this, &QueueController::onEnterFrame, 1); }

// The base of a type's ids, to which addQueueInfo adds the number sent by the server. For type 6
// with sort 2 it is 2 * 1000 + 6 * 100 + 100 = 2700, so number 3 becomes 2703, whose last digit
// servesVillageOf reads.
int QueueController::getQID(int type) { return CCCommonUtils::getQueueSortByType(type) * 1000 + type * 100 + 100; }

// Item 1234 of type 6 gives "123406". The type must stay below 100 or it would run into the item's
// digits, and the wider integer keeps large ids from overflowing.
std::string QueueController::getKey(int itemId, int type) { return std::to_string(int64_t(itemId) * 100 + type); }

// Undoes getKey: 123406 / 100 is 1234, as the division drops the type. It does not suit the keys
// of buildings, which are not made by getKey.
int QueueController::getItemId(const std::string& key) { return int(integerOf(key) / 100); }

// Takes the first queue of the type, whether it is free or busy.
int QueueController::getQidByType(int type) const {
    return firstQueue(noQueue, [=](auto& queue) { return queue.type == type; });
}

// Gives 0 for none, where the look-ups by type give noQueue. An empty key finds a queue without
// work.
int QueueController::getQueueQidByKey(const std::string& key) const {
    return firstQueue(0, [&](auto& queue) { return queue.key == key; });
}

int QueueController::getQueueQidByUuid(const std::string& uuid) const {
    return firstQueue(0, [&](auto& queue) { return queue.uuid == uuid; });
}

// Counts only work that is still running; finished work that keeps its key is left out.
int QueueController::getQueueNumByType(int type) const {
    return int(std::ranges::count_if(queues(), [=](auto& entry) {
        auto& queue = entry.second;
        return queue.type == type && hasWork(queue) && queue.updateTime > double(now());
    }));
}

int QueueController::canMakeItemByType(int type, int needSeconds, int pos) const {
    return firstQueue(noQueue, [=](auto& queue) {
        // A queue whose time is up counts as free even though its key is still set.
        bool isFree = queue.key.empty() || queue.updateTime <= double(now());
        // An endTime of 0 sets no limit. A queue that ends at 1000 takes a job of 100 seconds at
        // 900, but not one of 101.
        bool lasts = queue.endTime == 0 || queue.endTime - double(now()) >= needSeconds;
        return queue.type == type && queue.key != hiddenKey && isFree && lasts && (pos == -1 || servesVillageOf(queue, pos));
    });
}

int QueueController::getMinTimeQidByType(int type, const std::string& key) const {
    // With a key the first match is the answer, and end times are not compared.
    if (!key.empty()) return firstQueue(noQueue, [&](auto& queue) { return queue.type == type && isBusy(queue) && queue.key == key; });
    const QueueInfo* first = nullptr;
    for (auto& [qid, queue] : queues()) {
        // The strict comparison keeps the lower id when two queues end at the same time.
        if (queue.type == type && isBusy(queue) && (!first || queue.updateTime < first->updateTime)) first = &queue;
    }
    return first ? first->qid : noQueue;
}

// Takes the lowest id that fits and does not compare end times.
int QueueController::getMinTimeQidByTypePos(int type, int pos) const {
    return firstQueue(noQueue, [=](auto& queue) { return queue.type == type && isBusy(queue) && servesVillageOf(queue, pos); });
}

int QueueController::getCanRecQidByType(int type) const {
    return firstQueue(noQueue, [=](auto& queue) {
        // Counts work as done one second early: for an end at 100, the time 99 gives 99 - 100 + 1
        // = 0, which is enough, while 98 is not. An end of 0 or less is done at once.
        bool isDone = queue.updateTime <= 0 || double(now()) - queue.updateTime + 1 >= 0;
        return queue.type == type && hasWork(queue) && isDone;
    });
}

double QueueController::getFinishTimeByKey(const std::string& key) const {
    auto found = queues().find(getQueueQidByKey(key));
    return found == queues().end() ? 0 : found->second.updateTime;
}

// Entries whose queue is no longer in the map are passed over.
std::string QueueController::getLoginFinishQueueUuId(int type) const {
    for (auto& [uuid, item] : loginFinishedQueues) {
        auto queue = queues().find(getQueueQidByUuid(uuid));
        if (queue != queues().end() && queue->second.type == type) return uuid;
    }
    return {};
}

std::string QueueController::addQueueInfo(const Dictionary* data, int forcedKey) {
    // The server numbers queues within their type, so the base from getQID is added to get an id
    // that is unique in the map.
    int type = data->integer("type"), qid = data->integer("qid") + getQID(type);
    auto known = queues().find(qid);
    // A record without a uuid is treated as new and built afresh instead of refreshed.
    bool isNew = known == queues().end() || known->second.uuid.empty();
    // Has to come before queues()[qid], which would create the record. Queues of this type are
    // thus only refreshed, never added.
    if (isNew && type == QueueType::Affairs) return {};

    auto& queue = queues()[qid];
    if (isNew) queue = QueueInfo(data);
    else queue.refresh(data);
    if (data->as<Dictionary>("itemObj")) {
        // For a building the key is not derived from the item, and no news is posted here.
        if (!isBuilding(type)) {
            queue.key = getKey(queue.itemId, type);
            post("msg_queue_add");
        }
        announceEnd(queue);
    }
    // Comes last so that it wins over a key from the data or the item.
    if (forcedKey != 0) queue.key = std::to_string(forcedKey);
    return queue.key;
}

void QueueController::initQueueData(const Dictionary* data) {
    // The data must contain the "queue" array, as it is dereferenced without a check.
    for (auto& entry : *data->array("queue")) {
        auto* queue = dynamic_cast<Dictionary*>(entry.get());
        if (queue && queue->integer("type") != QueueType::Affairs) addQueueInfo(queue);
    }
    logInfo("queue end");
}

void QueueController::initLoginFinishQueues(const Dictionary* data) {
    auto* finished = data->as<Array>("finishedQueue");
    // Without a list the earlier entries stay; an empty list clears them.
    if (!finished) return;
    loginFinishedQueues.clear();
    for (auto& entry : *finished) {
        if (auto* queue = dynamic_cast<Dictionary*>(entry.get())) loginFinishedQueues[queue->text("qUuid")] = queue->text("itemId");
    }
    logInfo("login finish queue end");
}

// Only changes a queue that is already known; an unknown id is ignored and adds nothing.
void QueueController::updateQueueInfo(int qid, double endOfJob, int buildingKey) {
    auto found = queues().find(qid);
    if (found == queues().end()) return;
    auto& queue = found->second;
    queue.key = std::to_string(buildingKey);
    queue.updateTime = endOfJob;
    // A building's key ends in three digits that are not part of the item: 400123001 gives 400123.
    // Dragon buildings keep the item they have.
    if (!isDragonBuilding(queue.type)) queue.itemId = buildingKey / 1000;
    post("msg_queue_add");
}

void QueueController::removeQueue(int qid) {
    // The news is posted only if there was a queue to remove.
    if (queues().erase(qid) > 0) post("msg_queue_remove");
}

// The records stay in the map with an end of 0, so canMakeItemByType sees them as free unless they
// are hidden. No news is posted.
void QueueController::removeQueueByType(int type) {
    for (auto& [qid, queue] : queues()) {
        if (queue.type == type) queue.updateTime = 0;
    }
}

void QueueController::addMarchQueueInfo(const std::string&) { notBuilt("list a march among the queues"); }
int QueueController::getMarchQueueQid(const std::string&) const { return notBuilt("find a march among the queues"); }
bool QueueController::checkMarchStatus() { return notBuilt("know whether a march is out"); }

void QueueController::announceEnd(const QueueInfo& queue) {
    // The fraction is cut off, so with less than a second left no notice is set.
    int seconds = int(queue.updateTime - double(now()));
    auto notice = noticeFor(queue);
    if (seconds > 0 && !notice.empty()) pushQueueNotify(queue.qid, seconds, notice);
}

void QueueController::pushQueueNotify(int qid, int seconds, const std::string& body) {
    auto queue = queues().find(qid);
    if (queue == queues().end() || !CCCommonUtils::isPushNotify(queueNotices)) return;
    // Notices go by the queue's id, so the old one is cancelled first and a changed end does not
    // leave two.
    CCDevice::cancelNotice(qid);
    CCDevice::pushNotice(qid, seconds, body, noticeSound(), noticeCategory(queue->second.type));
}

void QueueController::onEnterFrame(float) { notBuilt("end the work whose time is up"); }
