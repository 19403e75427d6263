/*
 * Shows one daily task in a popup: its goal, its count, its points and a button that leads to
 * where it is done. `init` keeps just the id, and `showTask` looks the task up anew each time it
 * runs, so it picks up progress whenever the points are reported changed.
 */
#include "game/quests/daily/DailyActiveItemInfoView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/quests/DailyActiveInfo.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// For 3 times of 10 each, wording 1 names the total 30 and the portion 10, wording 2 the portion
// 10, and any other the 3 times. The total is widened before it is multiplied, so it can't
// overflow `int`.
std::string goalOf(const DailyActiveItemInfo& task) {
    enum Wording { TotalAndPortion = 1, Portion = 2 };
    if (task.desc2 == TotalAndPortion)
        return textFor(task.target, CC_CMDITOA(int64_t(task.totalTimes) * task.totalNum), CC_CMDITOA(task.totalNum));
    return textFor(task.target, CC_CMDITOA(task.desc2 == Portion ? task.totalNum : task.totalTimes));
}

}  // namespace

bool DailyActiveItemInfoView::init(const std::string& id) {
    // An unknown id fails here, before the layout is loaded.
    if (!dailyTasks().itemInfoMap.contains(id) || !setLayout("DailyActiveItemInfoView")) return false;
    m_id = id;
    closeOnTapOutside(m_touchNode);
    fillBy(&DailyActiveItemInfoView::showTask);
    observe(News::dailyPointsChanged, &DailyActiveItemInfoView::showTask);
    return true;
}

void DailyActiveItemInfoView::showTask() {
    auto* found = findIn(dailyTasks().itemInfoMap, m_id);
    if (!found) return;  // until the list has been fetched again
    auto& task = *found;
    m_titleTTF->setString(task.name);
    m_descripTTF->setString(textFor(task.desc));
    m_infoTTF1->setString(goalOf(task));
    m_infoTTF11->setString(textFor(Text::dailyTaskDone, CC_ITOA(task.times), CC_CMDITOA(task.totalTimes)));
    // Sets the points earned against those to be had: 2 of 3 times at 5 points each gives 10 and
    // 15.
    m_jinduTTF->setString(textFor(Text::dailyTaskPoints, CC_CMDITOA(int64_t(task.times) * task.point),
                                  CC_CMDITOA(int64_t(task.totalTimes) * task.point)));
    showIcon(m_infoImg, task.pic, 128);
    // A log-in is done wherever he is. In a lesson the button ends it, whichever task he has tapped.
    bool leadsOn = task.gotype != 0 && !task.hasCom;
    m_goBtn->setVisible(leadsOn || GuideController::share()->isInTutorial());
}

void DailyActiveItemInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_titleTTF, m_infoImg, m_descripTTF, m_infoTTF1, m_infoTTF11, m_jinduTTF, m_goBtn));
    layout.handler("Noderenwu", this, &DailyActiveItemInfoView::closeWithSound);
    layout.handler("onGoClick", this, &DailyActiveItemInfoView::onGoClick);
}

void DailyActiveItemInfoView::onGoClick() {
    playSoundEffect("currency");
    // The id is copied into the function because this view is itself replaced, and its `m_id` may
    // be gone by the time the function runs.
    replaceAllViews([id = m_id] { dailyTasks().goActTarget(id); });
    tellGuide("DI_button");
}
