/*
 * Runs the quest window with its two tabs, quests and daily tasks, of which only the selected one
 * has a page. init chooses the tab and updateInfo builds its page; a tap on the other tab drops
 * that page and builds the new one. The badges of both tabs are redrawn on notices about quests,
 * the stage chest and daily points. The selected tab is stored on the device at exit, for init to
 * fall back on.
 */
#include "game/quests/TaskCollectionView.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/hud/UIComponent.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/daily/DailyActiveView.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/views/AchievementNewPopUpView.h"
#include "game/texts/Hud.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr auto lastTabKey = "TaskCollectionView";

void showBadge(Node* badge, Label* number, int count) {
    badge->setVisible(count > 0);
    number->setString(std::to_string(count));
}

}  // namespace

TaskCollectionView::TaskCollectionView() = default;
TaskCollectionView::~TaskCollectionView() = default;

bool TaskCollectionView::init(std::optional<Tab> asked) {
    if (!setLayout("TaskCollection")) return false;
    setTitleName(textFor(Text::questsTitle));
    m_tabs.bind(this, {m_ActivityBtn, m_TaskBtn}, [this](int tab) { tab == Daily ? onClickStoreBtn() : onClickBagBtn(); });
    onTap(m_ActivityPlace, &TaskCollectionView::onClickStoreBtn);  // the tutorial may ask for the tab that is chosen already

    // The tab asked for wins, then a quest to claim, then a daily reward. The stage chest is not
    // part of getCompleteQuestNum, so a full chest opens the quests only when no daily reward
    // waits. The stored tab decides last.
    if (asked) m_tabs.mark(*asked);
    else if (quests().getCompleteQuestNum() > 0) m_tabs.mark(Quests);
    else if (dailyTasks().getRewardNum() > 0) m_tabs.mark(Daily);
    else m_tabs.mark(quests().isStageChestFull() || deviceStore().integer(lastTabKey) == Quests ? Quests : Daily);
    // A tab has to be marked by now, because updateInfo builds the page of the selected one.
    updateInfo();

    for (auto news : {News::questsChanged, News::stageChanged, News::dailyPointsChanged})
        observe(news, &TaskCollectionView::showBadges);
    return true;
}

void TaskCollectionView::goBack() {
    tellGuide("AC_back");
    PopupBaseView::goBack();
}

void TaskCollectionView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bagNode, m_mallNode, m_ActivityPlace, m_TaskBtn, m_ActivityBtn, m_TaskNode, m_TaskNum,
                           m_ActivityNode, m_ActivityNum));
    layout.handler("onCloseClick", this, &TaskCollectionView::onCloseClick);
}

Node* TaskCollectionView::getGuideNode(std::string_view area) {
    if (area == "wine") return m_ActivityBtn;
    // The return button belongs to the HUD and not to this window's layout.
    if (area == "AC_back") return hud().m_popupReturnBtn;
    // Other areas are looked for in the open page only, so the guide gets null for an area of the
    // page that is not built.
    return m_dailyView ? m_dailyView->getGuideNode(area) : m_questView ? m_questView->getGuideNode(area) : nullptr;
}

void TaskCollectionView::onExit() { deviceStore().set(lastTabKey, m_tabs.selected()); }

void TaskCollectionView::updateInfo() {
    m_bagNode->removeAllChildren();
    m_mallNode->removeAllChildren();
    // The view of the tab that is not selected becomes null here. The click handlers and
    // getGuideNode rely on this to know which page is open, and the old pointers must not outlive
    // the children removed above.
    m_questView = m_tabs.selected() == Quests ? AchievementNewPopUpView::create(m_bagNode->getContentSize()) : nullptr;
    m_dailyView = m_tabs.selected() == Daily ? DailyActiveView::create(m_mallNode->getContentSize()) : nullptr;
    if (m_questView) m_bagNode->addChild(m_questView);
    if (m_dailyView) m_mallNode->addChild(m_dailyView);
}

void TaskCollectionView::showBadges() {
    // A full stage chest counts as one more reward: three quests to claim and a full chest show 4.
    showBadge(m_TaskNode, m_TaskNum, quests().getRewardNum());
    showBadge(m_ActivityNode, m_ActivityNum, dailyTasks().getRewardNum());
}

void TaskCollectionView::onClickStoreBtn() {
    playSoundEffect("currency");
    // The page is kept when it is open already, as this may be called for the selected tab too.
    if (!m_dailyView) updateInfo();
    post(News::dailyQuestsCame);  // the page shows its list anew
    // Told last, when the page exists and getGuideNode can look for areas in it.
    tellGuide("DA_wine");
}

void TaskCollectionView::onClickBagBtn() {
    playSoundEffect("currency");
    if (!m_questView) updateInfo();
}
