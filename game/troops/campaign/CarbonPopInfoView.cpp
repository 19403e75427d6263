/*
 * Fills a popup for one stage from its quest. init shows name, description and enemies in either
 * case; then canFight decides between the rewards and the lock. The same flag is kept for
 * onFightClick, which either warns or closes the popup and opens the battle view for the quest id.
 */
#include "game/troops/campaign/CarbonPopInfoView.h"

#include "game/base/LocalController.h"
#include "game/base/text/Rows.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Battle.h"
#include "game/troops/campaign/BattleCellInfo.h"
#include "game/troops/march/BattleView.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/marches/TroopInformation.h"

using namespace engine;

bool CarbonPopInfoView::init(int questId, bool canFight) {
    auto* quest = quests().findQuest(std::to_string(questId));
    // The quest is looked up first, so an unknown id fails before a layout is loaded.
    if (!quest || !setLayout("game_copycell.csb")) return false;
    m_questId = questId;
    m_canFight = canFight;
    m_name->setString(textFor(quest->name1));
    m_description->setString(quest->targetText);
    showEnemies(quest->arm);
    if (!canFight) showLock();
    else if (quest->rewards) showRewards(*quest->rewards);
    return true;
}

void CarbonPopInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_board, m_lockReason));
    layout.member("Text_1", m_name);
    layout.member("Text_3", m_description);
    layout.member("Text_4", m_rewardTitle);
    layout.member("Text_6", m_fightText);
    layout.member("Panel_1", m_enemyPlace);
    layout.member("Panel_2", m_rewardPlace);
    layout.member("But2", m_fightButton);
    layout.handler("onCloseClick", this, &CarbonPopInfoView::closeWithSound);
    layout.handler("onFightClick", this, &CarbonPopInfoView::onFightClick);
}

/// Shows why the stage is locked, in the place of its rewards, which are not known yet.
void CarbonPopInfoView::showLock() {
    m_lockReason->setVisible(true);
    m_fightText->setString(textFor(Text::stillLocked));
    CCCommonUtils::setButtonSprite(m_fightButton, "Btn_grey.png");
}

void CarbonPopInfoView::showEnemies(const std::string& troops) {
    ListRows rows;
    for (auto& [type, count] : rowsIn<std::string, int64_t>(troops, "|;")) rows.add<TroopArmyCellSec>(type, count);
    auto* list = ListView::create(m_enemyPlace);
    list->setBoard(m_board);
    list->show(std::move(rows));
}

void CarbonPopInfoView::showRewards(const Array& rewards) {
    constexpr float spacing = 110;
    m_rewardTitle->setVisible(true);
    for (size_t index = 0; index < rewards.size(); ++index) {
        auto* cell = BattleCellInfo::create(rewards.dictionary(index));
        if (!cell) continue;
        // Spreads the cells evenly around the place's origin: two stand at -55 and 55, three at
        // -110, 0 and 110. The position goes by index, so a cell that could not be made leaves its
        // gap.
        cell->setPositionX((float(index) - float(rewards.size() - 1) / 2) * spacing);
        m_rewardPlace->addChild(cell);
    }
}

void CarbonPopInfoView::onFightClick() {
    playSoundEffect("currency");
    // showLock changes only the button's picture and text, so a press on a locked stage still
    // arrives here and has to be turned away.
    if (!m_canFight) return CCCommonUtils::flyWarning(textFor(Text::clearEarlierStagesFirst));
    closeSelf();
    openFullView(BattleView::create({.point = m_questId}));
    tellGuide("carbonshow_in");
}
