/*
 * Keeps one `QuestInfo` for each row of the quest table and lets the maps of current quests point
 * to these same objects, so a state parsed once shows wherever the quest is listed. The table has
 * to be read before entries of the server are taken, as ids it lacks are skipped. A claim starts
 * in `getReward` and comes back through `endGetReward` or `failGetReward`; both release it with
 * `endClaim`. The count of claimed quests drives the progress towards the stage chest.
 */
#include "game/quests/QuestController.h"

#include "engine/scene/Scheduler.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/common/Switches.h"
#include "game/hud/UIComponent.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/lord/News.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/quests/QuestCommands.h"
#include "game/quests/QuestFeed.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/ui/popups/PopupViewController.h"

#include <algorithm>

using namespace engine;

namespace {

constexpr float longestClaim = 5;

/// Begins a lesson as soon as that interrupts nothing. Only the news of a new level make room for it.
void beginLesson(const std::string& firstStep) {
    auto* popup = popups().getCurrentPopupView();
    if (popup && popup->isLevelUp()) GuideController::share()->setGuide(firstStep);
    else GuideController::share()->willGuide(firstStep);
}

/// A list of the one record at a key; null where there is none.
Array* soleRecordAt(const Dictionary* params, const char* key) {
    auto* record = params->as<Dictionary>(key);
    // Null tells the update methods that the reply had no such record, and they post no news for
    // it.
    return record ? listOfOne(record) : nullptr;
}

}  // namespace

QuestController* QuestController::getInstance() { return PlayerObjects::get<QuestController>(); }

QuestController::QuestController() { observe(this, News::levelRewardMustWait, &QuestController::delayLevelUp); }

void QuestController::initQuest(const Array* quests) {
    isGettingReward = false;
    // The table is read only while it is empty, so a later log-in uses the same quest objects
    // again.
    if (questTable.empty()) readTable();
    take(quests, currentQuests);
}

void QuestController::readTable() {
    std::map<int, int> questCountByType;
    for (auto& [id, item] : *groupFor("quest")) {
        auto* quest = make<QuestInfo>();
        quest->parse(CCCommonUtils::castDict(item));
        questTable[id] = quest;
        ++questCountByType[quest->type];
    }
    // Needs a second pass, as the counts are complete only after the last row: with three quests
    // of a type, each gets 3.
    for (auto& [id, quest] : questTable) quest->typeCount = questCountByType[quest->type];
}

void QuestController::take(const Array* quests, Quests& into) {
    for (auto* entry : recordsOf(quests)) {
        auto* quest = findQuest(entry->text("id"));
        if (!quest) continue;
        quest->parseServerDic(entry);
        into[quest->id] = quest;
    }
}

void QuestController::updateTask(const Array* quests) {
    if (!quests) return;
    for (auto* entry : recordsOf(quests)) {
        auto* quest = findQuest(entry->text("id"));
        if (!quest) continue;
        // Has to be read before `parseServerDic` overwrites the state. A lesson begins only on the
        // step from open to finished, so a quest reported as finished twice does not start it
        // again.
        bool wasOpen = quest->state == QuestState::Open;
        quest->parseServerDic(entry);
        currentQuests[quest->id] = quest;
        if (wasOpen && quest->isFinished() && !quest->guide.empty()) beginLesson(quest->guide);
    }
    post(News::questsChanged);
}

void QuestController::updateCKFTask(const Array* quests) {
    initCKFTask(quests);
    if (quests) post(News::questsChanged);
}

void QuestController::updateSDTask(const Array* quests) {
    initSDTask(quests);
    if (quests) post(News::emperorRoadChanged);
}

// Empties the lists but not `questTable`, whose quests keep the state they were last given.
void QuestController::forgetProgress() {
    for (auto* quests : {&currentQuests, &crossKingdomTasks, &sevenDayTasks}) quests->clear();
}

QuestInfo* QuestController::findQuest(const std::string& id) const { return findObjectIn(questTable, id); }

QuestInfo* QuestController::getRecommendQuest() const {
    QuestInfo* first = nullptr;
    for (auto& [id, quest] : currentQuests) {
        // Relies on `Claimed` coming after the open and finished states in the enum. An order of 0
        // keeps a quest from being recommended.
        bool isDue = quest->type == QuestType::Main && quest->order > 0 && quest->state < QuestState::Claimed;
        // The lowest order wins, and of equal ones the first met stays.
        if (isDue && (!first || quest->order < first->order)) first = quest;
    }
    return first;
}

std::vector<QuestInfo*> QuestController::getSideQuests() const {
    std::vector<QuestInfo*> quests;
    for (auto& [id, quest] : currentQuests)
        if (quest->type == QuestType::Side && quest->order2 > 0) quests.push_back(quest);

    std::ranges::stable_sort(quests, {}, [](const QuestInfo* quest) {
        // False sorts before true, so a finished quest with `order2` 7 stands before an open one
        // with 1. Within each half `order2` decides.
        return std::pair(quest->state == QuestState::Open, quest->order2);  // what can be claimed stands first
    });
    return quests;
}

int QuestController::getCompleteQuestNum() const {
    auto* recommended = getRecommendQuest();
    // The recommended quest is of the main type and the others are side quests, so none is counted
    // twice.
    return int(std::ranges::count_if(getSideQuests(), &QuestInfo::isFinished)) + (recommended && recommended->isFinished());
}

bool QuestController::getShowEmperorRedType(int type) const {
    constexpr double precision = 100'000;  // milliseconds
    double now = std::floor(mapTime() / precision);
    // Both times are cut to steps of 100 seconds, so a task may count as begun a little early: one
    // due at 250,000 has begun from 200,000 on, as both give 2.
    auto hasBegun = [&](const QuestInfo* task) { return std::floor(task->day / precision) <= now; };
    // The chest at the end of the road is due by its `num` alone, even when its state is not
    // finished.
    auto isChestDue = [](const QuestInfo* task) {
        return task->dayType == QuestInfo::endOfRoad && task->state != QuestState::Claimed && task->num > 0;
    };
    return std::ranges::any_of(sevenDayTasks, [&](auto& entry) {
        const QuestInfo* task = entry.second;
        return task->type == type && hasBegun(task) && (task->isFinished() || isChestDue(task));
    });
}

bool QuestController::goToQuestTarget(const QuestInfo* quest) {
    if (quest) TaskGuideController::share()->goToQuestTarget(quest->go, quest->gotype, quest->goTaskGuide);
    return quest;
}

void QuestController::getReward(const std::string& id, Callback* onEnd) {
    auto* quest = findQuest(id);
    // A second claim of the same quest is dropped while the first is under way. An id that the
    // table lacks passes through.
    if (quest && std::exchange(quest->isBeingClaimed, true)) return;
    isGettingReward = true;
    // Clears `isGettingReward` after five seconds if no answer has come by then. The quest's own
    // `isBeingClaimed` stays set until there is one.
    Scheduler::shared().scheduleOnce(this, &QuestController::resetGettingRewardFlag, longestClaim);

    logDebug("claiming quest {}", id);
    auto* command = new QuestRewardCommand(id);
    command->setCallback(onEnd);
    command->sendAndRelease();
    postQuestToFeed();
}

void QuestController::endGetReward(const std::string& id, const Dictionary* params) {
    endClaim(id);
    // This count is what `getStageProgress` measures; quests of the uncounted type do not move it.
    if (rowFor(id)->integer("type") != QuestType::Uncounted) ++taskCompleteNum;
    rewardFlights().retReward2(params->array("reward"), true);
    // The object may still be listed in `sevenDayTasks`, from which the claim does not remove it,
    // so its state has to tell that it is done.
    if (auto* quest = findQuest(id)) quest->state = QuestState::Claimed;
    updateTask(soleRecordAt(params, "task"));
    updateCKFTask(soleRecordAt(params, "ckfTask"));
    updateSDTask(soleRecordAt(params, "sdTask"));
    // Comes after the updates: if the reply holds a record of the claimed quest itself,
    // `updateTask` puts it back into the list, and this removes it for good.
    getRewardSuccessHandle(id);
}

void QuestController::failGetReward(const std::string& id) {
    endClaim(id);
    // The quest stays listed in its former state; only the claim has ended.
    post(News::questsChanged);
}

void QuestController::endClaim(const std::string& id) {
    resetGettingRewardFlag();
    if (auto* quest = findQuest(id)) quest->isBeingClaimed = false;
}

void QuestController::getRewardSuccessHandle(const std::string& id) {
    currentQuests.erase(id);
    crossKingdomTasks.erase(id);
    // The guide is checked only with the HUD in place and no popup in front of it.
    bool isHudFree = state().isHudCreated && !popups().getCurrentPopupView();
    if (id == QuestId::First && isHudFree) hud().CheckGuideUIShow();
    post(News::questsChanged);
}

void QuestController::resetGettingRewardFlag(float) {
    // Without this, the timer of an answered claim could clear the flag of a later one: claimed at
    // 0 seconds, answered at 1, claimed anew at 4, cleared at 5.
    Scheduler::shared().unschedule(this, &QuestController::resetGettingRewardFlag);
    isGettingReward = false;
}

void QuestController::startGetStageRd() { (new QuestStageRDCommand)->sendAndRelease(); }

void QuestController::endGetStateRd(const Dictionary* params) {
    // Must be read first, as the next line files the coming rewards under the reward number of the
    // new chest, not of the one just opened.
    params->readIfPresent("taskCompleteId", taskCompleteId);
    if (auto* next = params->as<Array>("nextRdInfo")) rewardListById[rowFor(taskCompleteId)->integer("reward")] = next;
    rewardFlights().retReward2(params->array("reward"), true);
    post(News::stageChanged);
}

bool QuestController::hasStageChest() const {
    return !rowFor(taskCompleteId)->text("icon").empty() && CCCommonUtils::isTestPlatformAndServer("quest_stage");
}

float QuestController::getStageProgress() const {
    auto* chest = rowFor(taskCompleteId);
    int start = chest->integer("para0"), end = chest->integer("para1");
    // Past both checks the count lies strictly between start and end, so the divisor is above 0.
    // From 10 to 30, a count of 15 gives 0.25.
    if (taskCompleteNum >= end) return 1;
    return taskCompleteNum <= start ? 0 : float(taskCompleteNum - start) / float(end - start);
}

void QuestController::startGetRewardById(int rewardId) { (new GetRdCommand(rewardId))->sendAndRelease(); }

void QuestController::endGetRewardById(int rewardId, const Dictionary* params) {
    if (auto* rewards = params->as<Array>("reward")) rewardListById[rewardId] = rewards;
    // Posted even when the reply has no rewards; what was known under that number then stays.
    post(News::stageRewardsCame);
}

// Holds the news of the new level back for a second and a half.
void QuestController::delayLevelUp() { Scheduler::shared().scheduleOnce(this, &QuestController::announceLevelUp, 1.5f); }

void QuestController::announceLevelUp(float) { post(News::levelRose); }

// Nothing in the game calls these.

bool QuestController::onCheckSpeTask(const std::string& id) const {
    // Listed quests come from the table, so once `contains` holds, `findQuest` does not return
    // null.
    return (id == QuestId::Rating || id == QuestId::Like) && currentQuests.contains(id) &&
           findQuest(id)->state == QuestState::Open;
}

void QuestController::generateRecommedQuest(Dictionary* groups) const {
    auto* quest = getRecommendQuest();
    if (!quest) return;
    auto* head = Array::create();
    head->add(quest->id);
    groups->set(int(RecommendedGroup), head);
    auto* finished = groups->array(int(FinishedGroup));
    // Walks from the end, so that a removal does not shift entries still to be checked. The
    // recommended quest is thus taken out of the finished group and stands only at the head; if it
    // is not finished, the loop does not run.
    for (size_t at = finished->size(); quest->isFinished() && at-- > 0;)
        if (finished->text(at) == quest->id) finished->removeAt(at);
}
