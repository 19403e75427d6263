#include "game/buildings/queues/QueueNotices.h"

#include "game/base/LocalController.h"
#include "game/buildings/queues/QueueLookup.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/queues/QueueStatus.h"
#include "game/common/PushSettings.h"
#include "game/common/texts/Names.h"
#include "game/events/PortActController.h"
#include "game/models/State.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/castle/Rooms.h"

using namespace QueueStatus;

namespace {

/// What the notice of a building says: whether it was built or upgraded. Empty when it does neither.
std::string buildingNotice(const QueueInfo& queue) {
    auto* building = QueueLookup::findBuilding(queue);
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

}  // namespace

void QueueNotices::announceEnd(const QueueInfo& queue) {
    int seconds = QueueProgress(&queue).secondsLeft;
    auto notice = noticeFor(queue);
    if (seconds > 0 && !notice.empty()) pushQueueNotify(queue.qid, seconds, notice);
}

void QueueNotices::announceAllWork() {
    for (auto& [qid, queue] : state().allQueuesInfo) {
        CCCommonUtils::cancelNotice(qid);  // planned by an earlier game, maybe for work that is over
        if (hasWork(queue)) announceEnd(queue);
    }
}

void QueueNotices::ResetNoticeParam(int on, int audio) {
    constexpr int shortestWait = 60;
    for (auto& [qid, queue] : state().allQueuesInfo) {
        CCCommonUtils::cancelNotice(qid);
        int seconds = QueueProgress(&queue).secondsLeft;
        auto notice = on == 1 && hasWork(queue) && seconds > shortestWait ? noticeFor(queue) : std::string();
        if (notice.empty()) continue;
        CCCommonUtils::planNotice(NoticeKind::Work, qid, seconds, notice, std::to_string(audio), noticeCategory(queue.type));
    }
}

void QueueNotices::cancelLateNotices() {
    constexpr int lateNotice = 2;
    for (auto& [qid, queue] : state().allQueuesInfo)
        if (isRunning(queue) && queue.updateTime - gameTime() <= lateNotice) CCCommonUtils::cancelNotice(qid);
    auto untilCargo = port().cargoTime - unixTime();
    if (untilCargo > 0 && untilCargo <= lateNotice) CCCommonUtils::cancelNotice(PortActController::noticeId);
}

void QueueNotices::pushQueueNotify(int qid, int seconds, const std::string& body) {
    auto* queue = QueueLookup::findQueue(qid);
    if (queue) CCCommonUtils::planNotice(NoticeKind::Work, qid, seconds, body, noticeSound(), noticeCategory(queue->type));
}
