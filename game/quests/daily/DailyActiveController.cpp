/*
 * Keeps the day's tasks and chests, and works out points and chest states from the server's data.
 * `getDataFormServer` asks for the data and `init` takes them in: tasks, points, the last opened
 * chest and then the chests, whose states depend on the rest. Opening a chest runs from
 * `getBoxReward` through the command to `updateCurReward`, on success, and to `endGetBoxReward` in
 * either case. `m_gettingBoxPoint` marks the request under way and holds back the other chests
 * until it ends.
 */
#include "game/quests/daily/DailyActiveController.h"

#include "game/app/News.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/quests/daily/DailyActiveCommands.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/TaskGuideController.h"

using namespace engine;

namespace {

constexpr int pointsWithoutChests = 500;

/// The stretches of the list of tasks, from its top.
enum class ListStretch { JustFinished, JustOpened, Unfinished, Finished, Locked };

ListStretch placeOf(const DailyActiveItemInfo& task) {
    if (task.isLocked) return ListStretch::Locked;
    if (task.hasCom) return task.newlyCompleted ? ListStretch::JustFinished : ListStretch::Finished;
    return task.isNewUnlock ? ListStretch::JustOpened : ListStretch::Unfinished;
}

// Progress counts within the unfinished stretch alone. Elsewhere two tasks of one stretch tie, and
// the stable sort leaves them in the order of their ids.
bool standsAbove(const DailyActiveItemInfo* task, const DailyActiveItemInfo* other) {
    if (placeOf(*task) != placeOf(*other)) return placeOf(*task) < placeOf(*other);
    return placeOf(*task) == ListStretch::Unfinished && task->progress() > other->progress();
}

}  // namespace

DailyActiveController* DailyActiveController::shared() { return PlayerObjects::get<DailyActiveController>(); }

DailyActiveController::DailyActiveController() { observe(this, News::dayChanged, &DailyActiveController::beginDay); }

void DailyActiveController::getDataFormServer() {
    if (!isOpen()) return;
    m_hasUnlockItem = m_hasInit = false;
    (new DailyAcitveInitCmd)->sendAndRelease();
}

void DailyActiveController::init(const Dictionary* params) {
    initItemInfo(params->array("dailyQuest"));
    updateActivePoint();
    curReward = params->integer("curReward");
    initBoxInfo(params->array("rewardList"));
    updateBoxInfo();
    m_hasInit = true;
    post(News::dailyQuestsCame);
}

/// Reads the tasks. What the player has not seen finished yet is still news.
void DailyActiveController::initItemInfo(const Array* tasks) {
    // The map is rebuilt from the table, with the server's progress laid over it, so the old one
    // is kept aside for its marks of news.
    auto earlier = std::exchange(itemInfoMap, {});
    for (auto& [id, item] : *groupFor("daily_quest")) itemInfoMap[id].initData(CCCommonUtils::castDict(item));
    for (auto* task : recordsOf(tasks)) updateItemInfo(task->text("id"), task, false);
    for (auto& [id, task] : itemInfoMap) task.newlyCompleted = task.hasCom && earlier[id].newlyCompleted;
}

void DailyActiveController::initBoxInfo(const Array* chests) {
    // An empty list from the server leaves the known chests as they are. An entry with 0 points is
    // left out.
    if (!chests->empty()) boxInfoMap.clear();
    for (auto* chest : recordsOf(chests))
        if (int points = chest->integer("point")) boxInfoMap[points].initData(chest);
}

int64_t DailyActiveController::getTomorrowTime() const { return state().getTomorrowTime(); }

/// Begins a new day. The list is fetched again, for the server may have counted something for that day already. When midnight has
/// called for fresh data, these bring it along.
void DailyActiveController::beginDay() {
    if (!isOpen()) return;
    resetAllData();
    if (!transport().isInDoubt()) getDataFormServer();
}

void DailyActiveController::resetAllData() {
    m_activePoints = m_preActPoint = m_gettingBoxPoint = curReward = 0;
    for (auto& [id, task] : itemInfoMap) {
        task.num = task.times = 0;
        task.hasCom = task.newlyCompleted = false;
    }
    updateBoxInfo();
    post(News::dailyQuestsCame);
}

void DailyActiveController::updateItemInfo(const std::string& id, const Dictionary* data, bool fromPush) {
    if (id.empty()) return;
    auto [task, isNew] = itemInfoMap.try_emplace(id);
    // An id that is not in the map yet gets its basic data first, so that `updateData` meets a
    // task that has been set up.
    if (isNew) task->second.initData(id);
    task->second.updateData(data, fromPush);
}

bool DailyActiveController::needShow() const {
    return isOpen() && std::ranges::any_of(itemInfoMap, [](auto& task) { return task.second.show && !task.second.hasCom; });
}

// Besides sorting, this marks tasks as locked or just opened and uses up `m_hasUnlockItem`: a
// second call in a row no longer shows any task as just opened.
std::vector<std::string> DailyActiveController::getSortItemArr() {
    int castleLevel = city().getMainCityLv();
    std::vector<DailyActiveItemInfo*> shown;
    for (auto& [id, task] : itemInfoMap) {
        task.isLocked = task.show && task.accept1 > castleLevel;
        task.isNewUnlock = false;
        if (task.show) shown.push_back(&task);
    }
    bool isAnyJustFinished = std::ranges::any_of(shown, [](auto* task) { return placeOf(*task) == ListStretch::JustFinished; });
    // At castle level 10, unfinished tasks that need 10 are marked as just opened, those that need
    // 12 are locked and those that need 8 get no mark. The flag is cleared even when a just
    // finished task keeps the marks away, as the exchange is evaluated first.
    if (std::exchange(m_hasUnlockItem, false) && !isAnyJustFinished)
        for (auto* task : shown) task->isNewUnlock = !task->hasCom && task->accept1 == castleLevel;

    std::ranges::stable_sort(shown, standsAbove);
    std::vector<std::string> ids;
    for (auto* task : shown) ids.push_back(task->id);
    return ids;
}

void DailyActiveController::goActTarget(const std::string& id) {
    auto* found = findIn(itemInfoMap, id);
    if (!found) return;
    auto& task = *found;
    TaskGuideController::share()->goToQuestTarget(task.go, task.gotype, task.goTaskGuide);
}

void DailyActiveController::updateActivePoint() {
    double points = 0;
    // Hidden tasks don't count. A task of 5 points done 3 times and one of 10 points done once
    // make 25. The sum is a `double`, so that a huge one is clamped to the range of `int` instead
    // of overflowing.
    for (auto& [id, task] : itemInfoMap)
        if (task.show) points += double(task.point) * task.times;
    m_activePoints = int(std::clamp(points, 0.0, double(INT32_MAX)));
    // While 0 is noted as shown last, the present points are taken as already shown.
    if (m_preActPoint == 0) m_preActPoint = m_activePoints;
}

// The map is sorted by points, so its last key is the highest.
int DailyActiveController::getTotalPoint() const { return boxInfoMap.empty() ? pointsWithoutChests : boxInfoMap.rbegin()->first; }

void DailyActiveController::updateBoxInfo() {
    // Goes from the lowest chest up and lets at most one be ready, and none while a request runs.
    // With chests at 20, 40 and 60, the first opened and 65 points, 40 is ready and 60 closed;
    // while 40 is being opened it counts as opened, and 60 stays closed.
    bool mayOpenOne = m_gettingBoxPoint == 0;
    for (auto& [points, chest] : boxInfoMap) {
        if (points <= curReward || points == m_gettingBoxPoint) chest.state = DailyActiveBoxInfo::Opened;
        else if (points <= m_activePoints && std::exchange(mayOpenOne, false)) chest.state = DailyActiveBoxInfo::Ready;
        else chest.state = DailyActiveBoxInfo::Closed;
    }
    post(News::dailyPointsChanged);
}

bool DailyActiveController::canGetReward() const {
    return isOpen() &&
           std::ranges::any_of(boxInfoMap, [](auto& chest) { return chest.second.state == DailyActiveBoxInfo::Ready; });
}

void DailyActiveController::getBoxReward(int points) {
    auto chest = boxInfoMap.find(points);
    // The command is given no points, so the chest asked for must be the one whose turn it is. The
    // check also stops a second tap, since the first has left the chest opened.
    if (chest == boxInfoMap.end() || chest->second.state != DailyActiveBoxInfo::Ready) return;
    chest->second.state = DailyActiveBoxInfo::Opened;
    m_gettingBoxPoint = chest->first;
    (new DailyActiveRewardCmd)->sendAndRelease();
}

// If a new day has cleared `m_gettingBoxPoint` in the meantime, the maximum leaves `curReward` as
// it is.
void DailyActiveController::updateCurReward() { curReward = std::max(curReward, m_gettingBoxPoint); }

void DailyActiveController::endGetBoxReward() {
    // Must be cleared before `updateBoxInfo`, or no chest could become ready. After a refusal
    // `curReward` has not risen, so the chest can be ready again.
    m_gettingBoxPoint = 0;
    updateBoxInfo();
}
