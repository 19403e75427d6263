/*
 * Plans and withdraws the notices that the device shows when work ends. A plan needs the seconds
 * that QueueProgress finds left and a text chosen by the queue's type or its building's state; if
 * either is missing, nothing is planned. Notices of work go by the id of their queue, so the same
 * id cancels them later. After log-in or a change of the settings, old notices are cancelled
 * before new ones are planned.
 */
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
    // The text follows the building's state at the moment of planning, so that state must be set
    // before the notice is planned.
    switch (building->state) {
        case BuildingState::Constructing:
        case BuildingState::ConstructionRequested: return textFor(Text::buildingBuilt, name);
        case BuildingState::Upgrading: return textFor(Text::buildingUpgraded, name);
        default: return {};
    }
}

/// What the device tells the player at the end of a kind of work.
struct WorkNotice {
    int queueType;
    const char* text = nullptr;  // key; the text may name what was worked on
    const char* category = "";   // by which the device sorts its notices
};

// Buildings stand here only for their category: noticeFor takes their text from buildingNotice
// before it looks at this table.
constexpr WorkNotice notices[] = {
    {QueueType::Building, nullptr, "5"},
    {QueueType::VillageBuilding, nullptr, "5"},
    {QueueType::Training, Text::queueSoldiersReady, "6"},
    {QueueType::Training2, Text::queueSoldiersReady, "6"},
    {QueueType::Training3, Text::queueSoldiersReady, "6"},
    {QueueType::Training4, Text::queueSoldiersReady, "6"},
    {QueueType::Fort, Text::buildingBuilt, "7"},
    {QueueType::Research, Text::studyComplete, "8"},
    {QueueType::Healing, Text::woundedAreWell},
    {QueueType::Crafting1, Text::tradingGoodsReady},
    {QueueType::Crafting2, Text::alchemistItemReady},
    {QueueType::Crafting3, Text::forgeMaterialReady},
};

const WorkNotice& kindOf(int queueType) {
    // Static, because a reference to it is returned; its null text means that there is no notice.
    static constexpr WorkNotice other{-1};
    auto* found = std::ranges::find(notices, queueType, &WorkNotice::queueType);
    return found == std::end(notices) ? other : *found;
}

/// What the device tells the player when a queue's work is done; empty for nothing.
std::string noticeFor(const QueueInfo& queue) {
    if (queue.isBuilding()) return buildingNotice(queue);
    if (queue.type == QueueType::Sweep) return textFor(Text::campaignSweep) + ": " + textFor(Text::alreadyDone);
    auto* text = kindOf(queue.type).text;
    return text ? textFor(text, CCCommonUtils::getNameById(std::to_string(queue.itemId))) : "";
}

std::string noticeSound() {
    for (auto& setting : state().pushSettingList) {
        if (NoticeKind(setting->type) == NoticeKind::Work) return std::to_string(setting->audio);
    }
    return "1";
}

}  // namespace

void QueueNotices::announceEnd(const QueueInfo& queue) {
    // Counts from the start of the work if that is still ahead: with a start of 1000, an end of
    // 1300 and a time of 990 this gives 300, not 310.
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
    constexpr int shortestWait = 60;  // seconds
    for (auto& [qid, queue] : state().allQueuesInfo) {
        CCCommonUtils::cancelNotice(qid);
        int seconds = QueueProgress(&queue).secondsLeft;
        // Work with 60 seconds left gets no notice, with 61 it does. If `on` is not 1, the old
        // notices stay cancelled and none is planned.
        auto notice = on == 1 && hasWork(queue) && seconds > shortestWait ? noticeFor(queue) : std::string();
        if (notice.empty()) continue;
        CCCommonUtils::planNotice(NoticeKind::Work, qid, seconds, notice, std::to_string(audio), kindOf(queue.type).category);
    }
}

void QueueNotices::cancelLateNotices() {
    constexpr int soon = 2;  // seconds
    // For an end at 1000, the notice is cancelled from 998 on; at 997 it still stands.
    for (auto& [qid, queue] : state().allQueuesInfo)
        if (isRunning(queue) && queue.updateTime - gameTime() <= soon) CCCommonUtils::cancelNotice(qid);
    // Cargo is timed by unixTime, not by gameTime as queues are, and its notice has an id of its
    // own.
    auto untilCargo = port().cargoTime - unixTime();
    if (untilCargo > 0 && untilCargo <= soon) CCCommonUtils::cancelNotice(PortActController::noticeId);
}

void QueueNotices::pushQueueNotify(int qid, int seconds, const std::string& body) {
    // The category comes from the queue's type, so an id without a queue plans nothing.
    auto* queue = QueueLookup::findQueue(qid);
    if (queue) CCCommonUtils::planNotice(NoticeKind::Work, qid, seconds, body, noticeSound(), kindOf(queue->type).category);
}
