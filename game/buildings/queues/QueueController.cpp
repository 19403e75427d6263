#include "game/buildings/queues/QueueController.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/status/CityFall.h"
#include "game/common/PushSettings.h"
#include "game/common/Queues.h"
#include "game/common/texts/Names.h"
#include "game/equipment/forge/ForgeViews.h"
#include "game/events/PortActController.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/research/ScienceController.h"
#include "game/texts/city/Buildings.h"
#include "game/texts/city/Rooms.h"
#include "game/troops/ArmyController.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/world/MapUpdates.h"
#include "game/world/WorldController.h"

#include <algorithm>
#include <utility>
#include <vector>

using namespace engine;

namespace {

constexpr const char* hiddenKey = "999";  // the server's mark of a queue that is not the player's to use

std::map<int, QueueInfo>& allQueues() { return state().allQueuesInfo; }

template <class Fits>
QueueInfo* firstQueue(Fits fits) {
    auto found = std::ranges::find_if(allQueues(), [&](auto& entry) { return fits(entry.second); });
    return found == allQueues().end() ? nullptr : &found->second;
}

bool hasWork(const QueueInfo& queue) { return !queue.key.empty() && queue.key != hiddenKey; }
bool isRunning(const QueueInfo& queue) { return hasWork(queue) && queue.updateTime > gameTime(); }
/// Whether work is over on the server as well: the game counts whole seconds, and can be ahead by a part of one.
bool isOver(const QueueInfo& queue) { return hasWork(queue) && queue.updateTime < gameTime(); }
/// Whether it can take new work. Builders go on by themselves; the server is told of the end of other work first.
bool isFree(const QueueInfo& queue) {
    return queue.key != hiddenKey && (queue.key.empty() || (queue.isBuilding() && isOver(queue)));
}
bool isBusy(const QueueInfo& queue) { return queue.key != hiddenKey && (!queue.key.empty() || queue.updateTime > gameTime()); }

bool isVillagePlace(int pos) { return pos >= FunBuildInfo::firstVillagePos; }

/// Whether a queue is the one of the village that a place lies in: its last digit counts the villages.
bool servesVillageOf(const QueueInfo& queue, int pos) {
    constexpr int firstVillageNumber = 3;
    return queue.qid % 10 == FunBuildController::villagePosOf(pos) - FunBuildInfo::firstVillagePos + firstVillageNumber;
}

/// The server gives a queue new work as soon as the old is over, which the game may not have seen yet.
void endFormerWork(const QueueInfo& queue, int newBuilding) {
    bool isDue = hasWork(queue) && !isRunning(queue);
    if (queue.isBuilding() && isDue && integerOf(queue.key) != newBuilding) queues().startFinishQueue(queue.qid, false);
}

/// What the notice of a building says: whether it was built or upgraded. Empty when it does neither.
std::string buildingNotice(const QueueInfo& queue) {
    auto* building = QueueController::findBuilding(queue);
    if (!building) return {};
    auto name = CCCommonUtils::getNameById(std::to_string(queue.itemId));
    switch (building->state) {
        case BuildingState::Constructing:
        case BuildingState::ConstructionRequested: return textFor(Text::buildingBuilt, name);
        case BuildingState::Upgrading: return textFor(Text::buildingUpgraded, name);
        default: return {};
    }
}

/// What the device tells the player when a queue's work is done; empty for nothing.
std::string noticeFor(const QueueInfo& queue) {
    auto about = [&](const char* text) { return textFor(text, CCCommonUtils::getNameById(std::to_string(queue.itemId))); };
    switch (queue.type) {
        case QueueType::Training:
        case QueueType::Training2:
        case QueueType::Training3:
        case QueueType::Training4: return about(Text::queueSoldiersReady);
        case QueueType::Fort: return about(Text::buildingBuilt);
        case QueueType::Healing: return textFor(Text::woundedAreWell);
        case QueueType::Research: return about(Text::studyComplete);
        case QueueType::Crafting1: return about(Text::tradingGoodsReady);
        case QueueType::Crafting2: return about(Text::alchemistItemReady);
        case QueueType::Crafting3: return about(Text::forgeMaterialReady);
        case QueueType::Sweep: return textFor(Text::campaignSweep) + ": " + textFor(Text::alreadyDone);
        default: return queue.isBuilding() ? buildingNotice(queue) : std::string();
    }
}

/// By what the device sorts its notices.
const char* noticeCategory(int type) {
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

std::string noticeSound() {
    for (auto& setting : state().pushSettingList) {
        if (NoticeKind(setting->type) == NoticeKind::Work) return std::to_string(setting->audio);
    }
    return "1";
}

/// The device need not tell the player of an end that he is about to see.
void cancelLateNotices() {
    constexpr int lateNotice = 2;
    for (auto& [qid, queue] : allQueues())
        if (isRunning(queue) && queue.updateTime - gameTime() <= lateNotice) CCCommonUtils::cancelNotice(qid);
    if (port().cargoTime - state().getTimeStamp() == lateNotice) CCCommonUtils::cancelNotice(PortActController::noticeId);
}

}  // namespace

QueueController* QueueController::getInstance() { return PlayerObjects::get<QueueController>(); }

QueueController::QueueController() { Scheduler::shared().schedule(this, &QueueController::onEnterFrame, 1); }

QueueController::~QueueController() = default;

int QueueController::getQID(int type) { return CCCommonUtils::getQueueSortByType(type) * 1000 + type * 100 + 100; }

std::optional<int> QueueController::qidOf(const Dictionary* data) {
    int type = data->integer("type"), number = data->integer("qid");
    constexpr int most = 1'000'000;
    bool isSmall = type >= 0 && type < most && number >= 0 && number < most;
    if (!expect(isSmall, "a queue's type and number are small")) return std::nullopt;
    return getQID(type) + number;
}

std::string QueueController::getKey(int itemId, int type) { return std::to_string(int64_t(itemId) * 100 + type); }

int QueueController::getItemId(const std::string& key) { return int(integerOf(key) / 100); }

QueueInfo* QueueController::findQueue(std::optional<int> qid) { return qid ? findIn(allQueues(), *qid) : nullptr; }

FunBuildInfo* QueueController::findBuilding(const QueueInfo& queue) {
    if (!queue.isBuilding()) return nullptr;
    auto& buildings = queue.type == QueueType::DragonBuilding ? state().dragonBuildings : state().imperialInfo;
    return findIn(buildings, intOf(queue.key));
}

QueueInfo* QueueController::findOfType(int type) const {
    return firstQueue([=](auto& queue) { return queue.type == type; });
}

QueueInfo* QueueController::findByUuid(const std::string& uuid) const {
    return firstQueue([&](auto& queue) { return queue.uuid == uuid; });
}

QueueInfo* QueueController::findWorkOn(const std::string& key) const {
    return firstQueue([&](auto& queue) { return hasWork(queue) && queue.key == key; });
}

QueueInfo* QueueController::findFree(int type, int seconds, int pos) const {
    return firstQueue([=](auto& queue) {
        bool lasts = queue.endTime == 0 || queue.endTime - gameTime() >= seconds;
        return queue.type == type && isFree(queue) && lasts && (pos == anywhere || servesVillageOf(queue, pos));
    });
}

QueueInfo* QueueController::findFreeBuilder(int pos, int seconds) const {
    return isVillagePlace(pos) ? findFree(QueueType::VillageBuilding, seconds, pos) : findFree(QueueType::Building, seconds);
}

QueueInfo* QueueController::findBusy(int type, int pos) const {
    QueueInfo* first = nullptr;
    for (auto& [qid, queue] : allQueues()) {
        bool fits = queue.type == type && isBusy(queue) && (pos == anywhere || servesVillageOf(queue, pos));
        if (fits && (!first || queue.updateTime < first->updateTime)) first = &queue;
    }
    return first;
}

QueueInfo* QueueController::findBusyBuilder(int pos) const {
    return isVillagePlace(pos) ? findBusy(QueueType::VillageBuilding, pos) : findBusy(QueueType::Building);
}

QueueInfo* QueueController::findDone(int type) const {
    return firstQueue([=](auto& queue) { return queue.type == type && isOver(queue); });
}

QueueInfo* QueueController::getRentableQueue(int type, std::optional<int> wantedQid) const {
    constexpr int castleLevelOfRent = 3;
    auto* wanted = findQueue(wantedQid);
    if (wanted && wanted->endTime != 0) return wanted;
    if (type != QueueType::Building) return nullptr;
    auto* second = findQueue(getQID(QueueType::Building) + 2);
    bool isOver = second && second->key.empty() && second->endTime != 0 && second->endTime <= gameTime();
    return isOver && city().getMainCityLv() >= castleLevelOfRent ? second : nullptr;
}

int QueueController::getQueueNumByType(int type) const {
    return int(std::ranges::count_if(allQueues(), [=](auto& entry) {
        auto& queue = entry.second;
        return queue.type == type && isRunning(queue);
    }));
}

double QueueController::getFinishTimeByKey(const std::string& key) const {
    auto* queue = findWorkOn(key);
    return queue ? queue->updateTime : 0;
}

std::string QueueController::getLoginFinishQueueUuId(int type) const {
    for (auto& [uuid, item] : loginFinishedQueues) {
        auto* queue = findByUuid(uuid);
        if (queue && queue->type == type) return uuid;
    }
    return {};
}

std::string QueueController::addQueueInfo(const Dictionary* data, int forcedKey) {
    int type = data->integer("type");
    auto qid = qidOf(data);
    if (!qid) return {};
    auto* known = findQueue(qid);
    bool isNew = !known || known->uuid.empty();
    if (isNew && type == QueueType::Affairs) return {};

    auto& queue = allQueues()[*qid];
    auto* work = data->as<Dictionary>("itemObj");
    if (work) endFormerWork(queue, FunBuildController::getBuildKey(work->integer("itemId"), work->integer("pos")));
    if (isNew) queue = QueueInfo(data);
    else queue.refresh(data);
    if (work) {
        if (!queue.isBuilding()) {
            queue.key = getKey(queue.itemId, type);
            post("msg_queue_add");
        }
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
    for (auto& [qid, queue] : allQueues())
        if (isRunning(queue)) CCCommonUtils::cancelNotice(qid);
    std::erase_if(allQueues(), [](auto& entry) { return !QueueType::isMarch(entry.second.type); });
    state().buildingsInSetUp.clear();
    state().dragonBuildingsInSetUp.clear();
    initQueueData(data);
}

void QueueController::initLoginFinishQueues(const Dictionary* data) {
    auto* finished = data->as<Array>("finishedQueue");
    if (!finished) return;
    loginFinishedQueues.clear();
    for (auto* queue : recordsOf(finished)) loginFinishedQueues[queue->text("qUuid")] = queue->text("itemId");
    logInfo("login finish queue end");
}

void QueueController::updateQueueInfo(int qid, double endOfJob, int buildingKey) {
    auto* queue = findQueue(qid);
    if (!queue) return;
    endFormerWork(*queue, buildingKey);
    queue->key = std::to_string(buildingKey);
    queue->updateTime = endOfJob;
    if (queue->type != QueueType::DragonBuilding) queue->itemId = FunBuildController::typeOfKey(buildingKey);
    post("msg_queue_add");
}

void QueueController::removeQueue(int qid) {
    if (allQueues().erase(qid) > 0) post("msg_queue_remove");
}

void QueueController::removeQueueByType(int type) {
    for (auto& [qid, queue] : allQueues()) {
        if (queue.type == type) queue.updateTime = 0;
    }
}

void QueueController::announceAllWork() {
    for (auto& [qid, queue] : allQueues()) {
        CCCommonUtils::cancelNotice(qid);  // planned by an earlier game, maybe for work that is over
        if (hasWork(queue)) announceEnd(queue);
    }
}

void QueueController::announceEnd(const QueueInfo& queue) {
    int seconds = QueueProgress(&queue).secondsLeft;
    auto notice = noticeFor(queue);
    if (seconds > 0 && !notice.empty()) pushQueueNotify(queue.qid, seconds, notice);
}

void QueueController::pushQueueNotify(int qid, int seconds, const std::string& body) {
    auto* queue = findQueue(qid);
    if (queue) CCCommonUtils::planNotice(NoticeKind::Work, qid, seconds, body, noticeSound(), noticeCategory(queue->type));
}

void QueueController::ResetNoticeParam(int on, int audio) {
    constexpr int shortestWait = 60;
    for (auto& [qid, queue] : allQueues()) {
        CCCommonUtils::cancelNotice(qid);
        int seconds = QueueProgress(&queue).secondsLeft;
        auto notice = on == 1 && hasWork(queue) && seconds > shortestWait ? noticeFor(queue) : std::string();
        if (notice.empty()) continue;
        CCCommonUtils::planNotice(NoticeKind::Work, qid, seconds, notice, std::to_string(audio), noticeCategory(queue.type));
    }
}

void QueueController::onEnterFrame(float) {
    if (allianceTipCountdown > 0) --allianceTipCountdown;
    endDueWork();
    cancelLateNotices();
    CityFall::endWhatIsOver();
}

void QueueController::endDueWork() {
    std::vector<int> ids;  // what ends may change the list
    for (auto& [qid, queue] : allQueues()) ids.push_back(qid);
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
            // It is asked for each second until it comes, which must not keep a catch-up from its turn.
            if (ForgeViews::isForgeOpen() && transport().isAtRest()) autoHavestEquip(queue.qid);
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
        default: queue.key.clear(); post("msg_queue_remove");
    }
}

/// The player hears of it as he does of work that he has hastened. What is demolished is no news.
void QueueController::endBuildingWork(const QueueInfo& queue) {
    auto* building = findBuilding(queue);
    int key = building && building->state != BuildingState::Demolishing ? intOf(queue.key) : 0;
    startFinishQueue(queue.qid, true);
    showHintByType(key, 0);
}
