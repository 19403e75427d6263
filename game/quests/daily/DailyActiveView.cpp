/*
 * Shows the day's tasks as tiles under a points bar and celebrates those just finished. News of
 * fresh data or changed points leads to reloadData, which rebuilds tiles and bar. If a listed task
 * is marked newlyCompleted, a timed chain follows: the stamps fall, cellCallBack sends the points
 * flying and starts the bar, and endCelebration clears the marks. Until then m_isCelebrating puts
 * off requests and locks the list. Tiles hold only a task's id and look the task up in the shared
 * dailyTasks() when they need it.
 */
#include "game/quests/daily/DailyActiveView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/Unasked.h"
#include "game/base/WindowSize.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/quests/DailyActiveInfo.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/quests/daily/DailyActiveCommands.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/daily/DailyActiveItemInfoView.h"
#include "game/quests/daily/QoDailyActiveNode.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The stamp's fall and the wait before cellCallBack share stampSeconds, so no points leave before
// the stamp has landed. The whole takes 1 + 2.5 = 3.5 seconds.
constexpr float stampSeconds = 1, flightSeconds = 2.5f, celebrationSeconds = stampSeconds + flightSeconds;

DailyActiveItemInfo* findTask(const std::string& id) { return findIn(dailyTasks().itemInfoMap, id); }

bool isJustFinished(const std::string& id) { return findTask(id) && findTask(id)->newlyCompleted; }

/// A task's tile.
class DailyActiveCell : public ListRow {
public:
    DailyActiveCell() { setLayout("DailyactiveViewCell"); }

    void setData(const std::string& id) {
        m_id = id;
        auto* task = findTask(id);
        if (!task) return;
        m_titleTTF->setString(task->name);
        // The points for all repeats together: 10 points for a task to be done 3 times shows 30.
        // The cast comes first so that the product is formed in 64 bits.
        m_levelTTF->setString(changeText(int64_t(task->point) * task->totalTimes));
        m_numTTF->setString(fmt::format("{:.0f}%", 100 * task->progress()));
        m_icon = showIcon(m_iconNode, task->icon, 120);
        m_icon->setGrey(task->isLocked || task->isNewUnlock);
        // A task that has just opened is still drawn grey and faint here, because showUnlocked
        // brings its colour back once the lock has sprung. A finished task is faint too, but not
        // grey.
        m_icon->setOpacity(task->isLocked || task->isNewUnlock || task->hasCom ? 122 : 255);
        m_lockNode->setVisible(task->isLocked);
        m_spineNode->removeAllChildren();
        // Reading the mark also clears it, so the lock breaks once and the next setData draws the
        // task as open. This has to stay below the icon's lines, which still need the mark.
        if (std::exchange(task->isNewUnlock, false)) breakLock();
        showStamp(*task);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_iconNode, m_titleTTF, m_numTTF, m_levelTTF, m_lockNode, m_spineNode, m_completeNode));
        layout.handler("onTileClick", this, &DailyActiveCell::onTileClick);
    }

    void breakLock() {
        auto* lock = QoDailyActiveNode::create();
        m_spineNode->addChild(lock);
        lock->setSpineState("", 0, false, nullptr, 1);
        // The colour returns by this timer, not by the end of the animation, so it returns even if
        // setSpineState gave null. The 1.5 seconds match the secondsPerPlay of the lock.
        lock->runAction(
            actions::sequence({actions::delay(1.5f), actions::call([this] { showUnlocked(); }), actions::removeSelf()}));
    }
    void showUnlocked() {
        m_icon->setGrey(false);
        m_icon->setOpacity(255);
    }
    void showStamp(const DailyActiveItemInfo& task) {
        using namespace actions;
        // A tile may get new data while its stamp is falling; the old movement would otherwise
        // override the place and opacity set below.
        m_completeNode->stopAllActions();
        m_completeNode->setVisible(task.hasCom && !task.isLocked);
        // A fresh stamp starts 100 above its place and unseen, then falls to the origin as it
        // fades in. An older one is at rest from the start.
        m_completeNode->setPosition(0, task.newlyCompleted ? 100 : 0);
        m_completeNode->setOpacity(task.newlyCompleted ? 0 : 255);
        if (task.newlyCompleted) m_completeNode->runAction(parallel({moveTo(stampSeconds, {}), fadeIn(stampSeconds)}));
    }

    void onTileClick() {
        auto step = GuideController::share()->getCurGuideID();
        auto* task = findTask(m_id);
        // While the tutorial runs, taps count only in the step that is about daily tasks.
        if (!task || (!step.empty() && step != Step::DailyTask)) return;
        playSoundEffect("currency");
        if (task->isLocked) openPopup(TipsView::create(textFor(Text::dailyTaskNeedsCastle, CC_ITOA(task->accept1))));
        else openPopup(DailyActiveItemInfoView::create(m_id));
        tellGuide("DA_type_1");
    }

    std::string m_id;
    Sheets m_sheets{Sheet::common(101)};
    CCSafeObject<Sprite> m_icon;
    CCSafeObject<Node> m_iconNode, m_spineNode, m_completeNode;
    CCSafeObject<Label> m_titleTTF, m_numTTF, m_levelTTF;
    CCSafeObject<Sprite> m_lockNode;
};

}  // namespace

bool DailyActiveView::init(Size room) {
    // The default room has height 0 and means a popup of the window's size with its own title.
    bool isPage = room.height > 0;
    if (!setLayout("DailyactiveView", isPage ? room : windowSize())) return false;
    setAnchorPoint({0, 0});
    if (isPage) removeModelLayer();
    else setTitleName(textFor(Text::dailyTaskList));
    m_bar = make<DailyPointBar>();
    m_scrollNode->addChild(m_bar);
    m_list = ListView::create(m_listNode);

    // This is also how the first answer reaches the screen, as requestData does not redraw after a
    // success.
    observe(News::dailyQuestsCame, &DailyActiveView::reloadData);
    observe(News::dailyPointsChanged, &DailyActiveView::followPoints);
    everySecond(&DailyActiveView::tick);
    return true;
}

void DailyActiveView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_numTTF1, m_titleTTF0, m_scrollNode, m_listNode, m_particleNode));
}

Node* DailyActiveView::getGuideNode(std::string_view area) const {
    if (area == "title") return m_scrollNode;
    return area == "type" || area == "special" ? m_listNode.get() : nullptr;
}

/// Shows the tasks. A higher castle may have opened further ones. They are asked for once what has just been finished or opened
/// has been celebrated: the answer would cut that off.
void DailyActiveView::onEnter() {
    // Without data there is nothing to draw yet.
    if (!dailyTasks().getHasInit()) return requestData();
    reloadData();
    // The level is the one noted at the last successful request: after an answer at castle 11,
    // castle 12 asks again.
    bool hasGrown = dailyTasks().lastMainCityLv < city().getMainCityLv();
    if (hasGrown) scheduleOnce(&DailyActiveView::requestData, celebrationSeconds);
}

void DailyActiveView::requestData(float) {
    // Puts itself off by another 3.5 seconds as often as needed, since reloadData would drop both
    // timers of a running celebration.
    if (m_isCelebrating) return scheduleOnce(&DailyActiveView::requestData, celebrationSeconds);
    bool hasTasks = !m_taskIds.empty();
    Unasked unasked(hasTasks);
    auto* command = new DailyAcitveInitCmd;
    if (!hasTasks) command->waitOver(m_listNode);
    // The castle's level is taken when the request is sent. If the castle grows before the answer
    // comes, the noted level is the lower one and the next onEnter asks again.
    sendAndHear(command, this, [this, level = city().getMainCityLv()](NetResult* result) {
        if (result->isSuccess()) dailyTasks().lastMainCityLv = level;
        else if (isRunning()) reloadData();
    });
}

void DailyActiveView::reloadData() {
    // Timers of an earlier celebration must not fire into the new one. A waiting requestData is
    // left alone.
    unschedule(&DailyActiveView::cellCallBack);
    unschedule(&DailyActiveView::endCelebration);
    m_points = dailyTasks().getActivePoints();
    m_numTTF1->setString(std::to_string(m_points));
    showTasks();
    m_bar->reInitBoxInfo();
    // Needs the ids that showTasks has just stored, and must come before tick, which locks or
    // frees the list by it.
    m_isCelebrating = std::ranges::any_of(m_taskIds, isJustFinished);
    tick();
    if (!m_isCelebrating) return m_bar->startGrowing();
    m_list->scrollToStart();
    scheduleOnce(&DailyActiveView::cellCallBack, stampSeconds);
}

void DailyActiveView::showTasks() {
    m_taskIds = dailyTasks().getSortItemArr();
    m_list->show<DailyActiveCell>(m_taskIds);
}

void DailyActiveView::followPoints() {
    // News that leaves the shown total as it was is ignored, so it cannot restart a celebration.
    if (m_points != dailyTasks().getActivePoints()) reloadData();
}

void DailyActiveView::tick() {
    int64_t left = dailyTasks().getTomorrowTime() - unixTime();
    m_titleTTF0->setString(textFor(Text::dailyTasksRenewIn, CC_SECTOA(left)));
    // Decided anew each second, so a tutorial step that begins or ends is noticed without any
    // news.
    m_list->setScrollEnabled(!m_isCelebrating && GuideController::share()->getCurGuideID().empty());
}

void DailyActiveView::cellCallBack(float) {
    for (int index = 0; auto& id : m_taskIds) {
        // The index moves on for each id, finished or not, to stay in step with the rows. A row
        // without a tile sends no points.
        auto* tile = m_list->rowAt(index++);
        if (tile && isJustFinished(id))
            flyPoints(tile->toWorld({tile->getContentSize().width / 2, tile->getContentSize().height / 2}));
    }
    m_bar->startGrowing();
    scheduleOnce(&DailyActiveView::endCelebration, flightSeconds);
}

void DailyActiveView::flyPoints(Vec2 from) {
    using namespace actions;
    auto* comet = Node::create();
    comet->setPosition(m_particleNode->toNode(from));
    addParticles(comet, "Collection_expF", 3);
    m_particleNode->addChild(comet);
    // The target is fixed at take-off, before the bar starts to grow, so the points fly to where
    // its tip was then. They leave fast and arrive slowly.
    comet->runAction(sequence({exponentialOut(moveTo(flightSeconds, m_particleNode->toNode(m_bar->tipPlace()))), removeSelf()}));
}

void DailyActiveView::endCelebration(float) {
    // The marks are in the shared data and must be cleared before showTasks, or the new tiles
    // would drop their stamps again.
    for (auto& [id, task] : dailyTasks().itemInfoMap) task.newlyCompleted = false;
    m_isCelebrating = false;
    showTasks();
    tick();
}
