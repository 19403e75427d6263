/*
 * Shows the rewards in one chest, tells what opens it, and asks for it to be opened. `chest`
 * brings a chest of the day and that of a quest into one form, from which `reloadData` sets the
 * note, the button and the list. That runs once at the start and again whenever the day's points
 * or chests are reported changed.
 */
#include "game/quests/daily/DailyActiveBoxInfoView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/quests/DailyActiveInfo.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/items/GoldStore.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/ui/animations/Celebration.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool DailyActiveBoxInfoView::init(int points, int questId) {
    if (!initList()) return false;
    // Both numbers must be in place before `reloadData`, since `isDaily` picks the kind of chest
    // by `m_points`.
    m_points = points;
    m_questId = questId;
    m_list = ListView::create(m_listNode);
    m_list->setBoard(m_touchNode);
    reloadData();
    closeOnTapOutside(m_touchNode, &DailyActiveBoxInfoView::doCloseAction);
    observe(News::dailyPointsChanged, &DailyActiveBoxInfoView::reloadData);
    return true;
}

void DailyActiveBoxInfoView::bindLayout(LayoutBinder& layout) {
    RewardListPopup::bindLayout(layout);
    layout.members(BY_NAME(m_titleTTF, m_congratureNode, m_particleNode1, m_particleNode2));
}

DailyActiveBoxInfoView::Chest DailyActiveBoxInfoView::chest() const {
    // A quest or chest that isn't found yields an empty `Chest`, neither ready nor opened, so the
    // button stays disabled.
    if (!isDaily()) {
        auto* quest = quests().findQuest(std::to_string(m_questId));
        return quest ? Chest{quest->isFinished(), quest->state == QuestState::Claimed, quest->rewards} : Chest{};
    }
    auto* found = findIn(dailyTasks().boxInfoMap, m_points);
    if (!found) return {};
    return {found->state == DailyActiveBoxInfo::Ready, found->state == DailyActiveBoxInfo::Opened, found->info};
}

void DailyActiveBoxInfoView::reloadData() {
    auto [isReady, isOpened, rewards] = chest();
    auto note = isReady ? "" : isOpened ? textFor(Text::alreadyDone) : whatOpensIt();
    m_titleTTF->setVisible(!note.empty());
    m_titleTTF->setString(note);
    m_okBtn->setTitle(textFor(isReady ? Text::openChest : isOpened ? Text::rewardTaken : Text::rewardNotYet));
    // An opened chest keeps its button, which then merely closes the popup.
    m_okBtn->setEnabled(isReady || isOpened);
    m_congratureNode->setVisible(isReady);
    // The data may be reloaded while the celebration plays, so it is started only if its node is
    // still empty.
    if (isReady && m_particleNode1->getChildren().empty()) celebrate(this, m_particleNode1, m_particleNode2, 6);
    m_list->show<BoxInfoCell>(Reward::allPromised(rewards));
}

std::string DailyActiveBoxInfoView::whatOpensIt() const {
    if (!isDaily()) return textFor(Text::winStageForChest, CC_ITOA(m_questId));
    // Enough points alone don't suffice, as chests open in order: with chests at 20 and 40, none
    // opened and 50 points, the one at 40 asks for the earlier one first.
    bool isEarned = m_points <= dailyTasks().getActivePoints();
    return isEarned ? textFor(Text::openEarlierChestFirst) : textFor(Text::chestOpensAtPoints, CC_ITOA(m_points));
}

void DailyActiveBoxInfoView::onOkClick() {
    // Read once at the start, because `getBoxReward` marks the chest as opened at once and a later
    // look would find it no longer ready.
    bool isReady = chest().isReady;
    playSoundEffect(isReady ? "thechest" : "currency");
    if (isReady && isDaily()) dailyTasks().getBoxReward(m_points);
    else if (isReady) quests().getReward(std::to_string(m_questId));
    doCloseAction();
    tellGuide("DB_button");
}

void DailyActiveBoxInfoView::doCloseAction() {
    closeSelf();
    dailyTasks().updateBoxInfo();  // the bar shows the chests as they are now
}
