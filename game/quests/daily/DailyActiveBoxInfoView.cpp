#include "game/quests/daily/DailyActiveBoxInfoView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/quests/DailyActiveInfo.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/city/Rooms.h"
#include "game/texts/items/GoldStore.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/ui/animations/Celebration.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool DailyActiveBoxInfoView::init(const std::string& points, int questId) {
    if (!initList()) return false;
    m_points = intOf(points);
    m_questId = questId;
    m_list = ListView::create(m_listNode);
    m_list->setBoard(m_touchNode);
    reloadData();
    setModelLayerTouchCallback([this](Touch* touch) {
        if (!isSeenAt(m_touchNode, touch->getStartLocation())) doCloseAction();
    });
    observe("DAILYQEUST_BOX_INIT", &DailyActiveBoxInfoView::reloadData);
    return true;
}

void DailyActiveBoxInfoView::bindLayout(LayoutBinder& layout) {
    RewardListPopup::bindLayout(layout);
    layout.members(BY_NAME(m_titleTTF, m_congratureNode, m_particleNode1, m_particleNode2));
}

DailyActiveBoxInfoView::Chest DailyActiveBoxInfoView::chest() const {
    if (!isDaily()) {
        auto* quest = quests().findQuest(std::to_string(m_questId));
        return quest ? Chest{quest->state, quest->rewards} : Chest{};
    }
    auto& chests = dailyTasks().boxInfoMap;
    auto* found = findIn(chests, m_points);
    return found ? Chest{found->state, found->info} : Chest{};
}

void DailyActiveBoxInfoView::reloadData() {
    auto [state, rewards] = chest();
    bool isReady = state == DailyActiveBoxInfo::Ready, isOpened = state == DailyActiveBoxInfo::Opened;
    m_titleTTF->setVisible(isOpened || (!isReady && !isDaily()));
    m_titleTTF->setString(isOpened ? textFor(Text::alreadyDone) : textFor(Text::winStageForChest, CC_ITOA(m_questId)));
    m_okBtn->setTitle(textFor(isReady ? Text::openChest : isOpened ? Text::rewardTaken : Text::rewardNotYet));
    m_okBtn->setEnabled(isReady || isOpened);
    m_congratureNode->setVisible(isReady);
    if (isReady && m_particleNode1->getChildren().empty()) celebrate(this, m_particleNode1, m_particleNode2, 6);
    m_list->show<BoxInfoCell>(Reward::allPromised(rewards));
}

void DailyActiveBoxInfoView::onOkClick() {
    bool isReady = chest().state == DailyActiveBoxInfo::Ready;
    playSoundEffect(isReady ? "thechest" : "currency");
    if (isReady && isDaily()) dailyTasks().getBoxReward(std::to_string(m_points));
    else if (isReady) quests().getReward(std::to_string(m_questId));
    doCloseAction();
    tellGuide("DB_button");
}

void DailyActiveBoxInfoView::doCloseAction() {
    closeSelf();
    dailyTasks().updateBoxInfo();
}
