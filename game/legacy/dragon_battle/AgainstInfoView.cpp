/*
 * Fills a popup with the enemy alliance that the activity controller holds. The enemy's details
 * are written once, when the popup is set up, while the time until the fight is worked out anew
 * every second. Without an enemy the popup still opens, with the default flag and the countdown.
 */
#include "game/legacy/dragon_battle/AgainstInfoView.h"

#include "game/alliance/AllianceFlagPar.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/events/ActivityController.h"
#include "game/models/State.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

bool AgainstInfoView::init() {
    if (!setLayout("AgainstInfoView")) return false;
    auto& enemy = events().dragonEnemy;
    if (enemy) showEnemy(*enemy);
    auto icon = enemy ? enemy->text("icon") : "";
    // A missing enemy and an empty icon name both lead to the default picture; other names get
    // ".png" added.
    showAllianceFlag(m_flagNode, icon.empty() ? "Allance_flay.png" : icon + ".png", 140);
    everySecond(&AgainstInfoView::showTimeLeft);
    closeOnTapOutside(m_clickArea);
    return true;
}

void AgainstInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickArea, m_flagNode, m_allianceNameTxt, m_leaderTxt, m_powerTxt, m_rankTxt, m_kingdomTxt,
                           m_memberTxt, m_winTxt, m_timeTxt));
}

void AgainstInfoView::showTimeLeft() {
    auto left = int64_t(events().dragonFightBeginTime - gameTime());
    // From the moment the fight begins the line is emptied, so no negative time appears.
    m_timeTxt->setString(left > 0 ? textFor(Text::dragonBattleBeginsIn, CC_SECTOA(left)) : "");
}

void AgainstInfoView::showEnemy(const Dictionary& enemy) {
    constexpr double roundingError = 1e-6;  // 0.29 is a little less than 29 hundredths
    showFitted(m_allianceNameTxt, nameWithAlliance(enemy.text("abbr"), enemy.text("name")));
    showFitted(m_leaderTxt, enemy.text("leader"));
    m_powerTxt->setString(textFor(Text::dragonBattlePower, CC_CMDITOAL(enemy.integer64("score"))));
    m_kingdomTxt->setString(
        textFor(Text::dragonBattleKingdom, fmt::format("{}#{}", enemy.text("kingName"), enemy.integer("kingId"))));
    m_memberTxt->setString(
        textFor(Text::dragonBattleMembers, CC_ITOA(enemy.integer("curmember")), CC_ITOA(enemy.integer("maxmember"))));
    m_rankTxt->setString(textFor(Text::dragonBattleRank, CC_CMDITOAL(enemy.integer("rank"))));
    // Cuts down to whole percents before formatting, which would round: 0.999 shows 99%, not 100%.
    // The small addition keeps 0.29 at 29%, since its product can fall just under 29.
    m_winTxt->setString(
        textFor(Text::dragonBattleWins, fmt::format("{:.0f}%", std::floor(enemy.number("wins") * 100 + roundingError))));
}
