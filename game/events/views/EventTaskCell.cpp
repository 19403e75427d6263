/*
 * Draws one task as a row with its name, progress and first rewards, and with a button to claim, a
 * button that leads to the task, or a text about its state. setData fills the row, and showState
 * then runs each second, so that a task opens when its day comes without the list being rebuilt.
 * Claiming and going are both left to quests().
 */
#include "game/events/views/EventTaskCell.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/Percent.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardListPopups.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

/// The last task of a road counts all that were claimed there, also those for which it has paid already.
int64_t progressOf(const QuestInfo& task) {
    // A task of a day shows its own count, held at the goal: 12 of 10 counts as 10.
    if (task.dayType != QuestInfo::endOfRoad) return std::min(task.num, task.para2);
    return std::ranges::count_if(quests().sevenDayTasks, [&](auto& entry) {
        auto& other = *entry.second;
        // The comparison of days leaves the last task itself out of the count, and that of types
        // leaves out the other road.
        return other.type == task.type && other.dayType != task.dayType && other.state == QuestState::Claimed;
    });
}

}  // namespace

EventTaskCell::EventTaskCell() {
    setLayout("EventTaskCell");
    everySecond(&EventTaskCell::showState);
}

void EventTaskCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_nameTxt, m_progress, m_numTxt, m_rewardNode, m_btnReward, m_btnGoTo, m_stateTxt));
    layout.handler("onClaimClick", this, &EventTaskCell::onClaimClick);
    layout.handler("onGoClick", this, &EventTaskCell::onGoClick);
}

void EventTaskCell::setData(QuestInfo* task) {
    m_task = task;
    m_nameTxt->setString(task->nameText);
    int64_t done = progressOf(*task);
    m_progress->setPercent(percentOf(done, task->para2));
    m_numTxt->setString(shareText(done, task->para2));
    showRewards();
    showState();
}

void EventTaskCell::onTapped() {
    if (m_task->rewards) openPopup(RewardShowInfoView::create(Reward::allPromised(m_task->rewards)));
}

void EventTaskCell::showRewards() {
    constexpr size_t mostShown = 4;
    constexpr float distance = 98;
    // The same row may be given a task again, so the former pictures have to go first or they
    // would pile up.
    m_rewardNode->removeAllChildren();
    auto rewards = Reward::allPromised(m_task->rewards);
    for (size_t i = 0; i < std::min(rewards.size(), mostShown); ++i) {
        auto* holder = make<Node>();
        // Up to four rewards stand side by side, at 0, 98, 196 and 294. Further ones are seen only
        // in the popup that a tap on the row opens.
        holder->setPositionX(distance * float(i));
        showIcon(holder, rewards[i].picture(), 36);
        auto* amount = Label::create(shortAmount(double(rewards[i].amount)), 18);
        amount->setColor(inkColor);
        amount->setAnchorPoint({0, 0.5f});
        amount->setPositionX(21);
        holder->addChild(amount);
        m_rewardNode->addChild(holder);
    }
}

void EventTaskCell::showState() {
    // The timer is set up in the constructor, before setData has given the row a task.
    if (!m_task) return;
    // Rounded up, so that the task stays shut while any part of a second is left: 0.3 seconds
    // still count as 1.
    auto wait = int64_t(std::ceil(secondsUntil(m_task->day)));
    bool isClaimed = m_task->state == QuestState::Claimed, isOn = !isClaimed && wait <= 0;
    // The last task of a road is due as soon as its num is above 0, even before it is finished, so
    // it can pay in parts.
    bool isDue = m_task->isFinished() || (m_task->dayType == QuestInfo::endOfRoad && m_task->num > 0);
    // At most one of the two buttons is visible, as one needs isDue and the other its opposite.
    // Before its day or after the claim a task has neither, and the text takes their place.
    m_btnReward->setVisible(isOn && isDue);
    m_btnGoTo->setVisible(isOn && !isDue && m_task->gotype != 0);
    m_stateTxt->setString(isClaimed ? textFor(Text::eventTaskClaimed)
                          : isOn    ? ""
                                    : textFor(Text::siegeBeginsIn, CC_SECTOA(wait)));
}

void EventTaskCell::onClaimClick() {
    // A tap while a claim is under way is dropped, so that the reward is not asked for twice.
    if (m_task->isBeingClaimed) return;
    playSoundEffect("thechest");
    Waiting waiting(m_btnReward);
    quests().getReward(m_task->id);
    tellGuide("AC_reward");
}

void EventTaskCell::onGoClick() { quests().goToQuestTarget(m_task); }
