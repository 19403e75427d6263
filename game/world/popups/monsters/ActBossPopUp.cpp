/*
 * Shows the health of an event's boss and offers either a rally against it or a way into an
 * alliance. init draws the figures already in m_tile, then asks for fresh ones; the answer comes
 * back as news, which updates m_tile and draws the bar again. A check each second hides the button
 * once the boss is gone.
 */
#include "game/world/popups/monsters/ActBossPopUp.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/Percent.h"
#include "game/models/State.h"
#include "game/texts/army/Deploy.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;

bool ActBossPopUp::init(const WorldCityInfo& tile) {
    if (!MonsterPopUp::init(tile, "ActBossPopUp")) return false;
    m_nameAndLvText->setString(monster().name() + " " + levelText(monster().level()));
    for (auto& holder : {m_fireNode1, m_fireNode2}) lightTorch(holder);
    showHealth();
    nameButton();
    // Whether the player is in an alliance decides the title, so it is set again once that state
    // has been refilled.
    refillAfter(this, StateKind::Alliance, &ActBossPopUp::nameButton);
    everySecond(&ActBossPopUp::showAction);
    observe(News::tileDetailCame, &ActBossPopUp::onDetailCallback);
    fillBy(&ActBossPopUp::askForHealth);
    return true;
}

void ActBossPopUp::bindLayout(LayoutBinder& layout) {
    MonsterPopUp::bindLayout(layout);
    layout.members(BY_NAME(m_bar, m_hpLabel, m_fireNode1, m_fireNode2));
    layout.handler("onAttackButton", this, &ActBossPopUp::onAttackButton);
}

void ActBossPopUp::askForHealth() { (new WorldDetailCommand(m_tile.getMainIndex(), m_tile.serverId))->sendAndRelease(); }

void ActBossPopUp::onDetailCallback(Dictionary& detail) {
    // The news may tell of another tile, whose health must not land on this boss.
    if (detail.integer("point") != m_tile.getMainIndex()) return;
    m_tile.monster.maxHp = detail.integer("mmhp");
    m_tile.monster.currentHp = detail.integer("mchp");
    // The stored tile gets the same figures, if there still is one.
    if (auto* stored = storedTile()) stored->monster = m_tile.monster;
    showHealth();
}

void ActBossPopUp::showHealth() {
    auto& boss = m_tile.monster;
    float percent = percentOf(boss.currentHp, boss.maxHp);
    m_hpLabel->setString(fmt::format("{:.1f}%", percent));
    m_bar->setPercent(percent);
}

void ActBossPopUp::showAction() { m_btn->setVisible(!showIfGone()); }

void ActBossPopUp::nameButton() {
    m_btn->setTitle(textFor(player().isInAlliance() ? Text::callBossRally : Text::findAllianceForBoss));
}

void ActBossPopUp::onAttackButton() {
    if (player().isInAlliance()) {
        if (closeIfGone()) return;
        // A cost of 0 turns this check off; with a cost of 10, a stamina of 9 gives the warning
        // and leaves the popup open.
        if (int cost = state().worldConfig.bossDecr; cost > 0 && world().stamina < cost)
            return CCCommonUtils::flyWarning(textFor(Text::notEnoughStamina));
        if (monster().tellIfLordIsTooLow("allianceBoss")) return;
        alliances().openAllianceMassView(m_tile.getMainIndex());
    } else {
        openFullView(JoinAllianceView::create());
    }
    // Reached after either view was opened; the refusals above return first.
    closeSelf();
}
