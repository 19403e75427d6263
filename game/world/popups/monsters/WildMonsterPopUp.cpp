/*
 * Adds the fight to the monster popup: what it costs, whether it can be had, and the ways into a
 * march, a rally or a search. The monster's kind steers nearly everything, from the visible
 * buttons to the price that is checked. showActions renews the buttons each second, and the button
 * handlers check the target once more before they act. A rally passes through onClickButton, which
 * may ask the player first, and ends in openAllianceMassView. The registration time used on that
 * path comes with the answer to requestDetail.
 */
#include "game/world/popups/monsters/WildMonsterPopUp.h"

#include "game/alliance/AllianceManager.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/commands/SearchCommands.h"
#include "game/world/marches/TroopInformation.h"
#include "game/world/model/DailyAttempts.h"
#include "game/world/navigation/SearchInfoView.h"
#include "game/world/tiles/menus/CityAttack.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/tiles/OnlyAtHome.h"
#include "game/world/WorldController.h"

using namespace engine;
using TileActions::refuse;
using TileActions::tellIfNoRallyIsPossible;

bool WildMonsterPopUp::init(const WorldCityInfo& tile) {
    // The base must come first: it stores the tile that monster() reads and binds the widgets used
    // below.
    if (!MonsterPopUp::init(tile, "MonsterAttackCCB")) return false;
    m_nameAndLvText->setString(monster().name());
    guaiwu_lvtxt->setString(levelText(monster().level()));
    guaitxt_002->setString(amountText(monster().item()->integer64("usePower")));
    m_descriptionText->setString(lockText() + textFor(Text::monsterKeepsWounds));
    offerAtHome(tile, {JijieButton});
    if (monster().kind() != MonsterType::Counted) {  // one of the two stands alone
        m_btn->setPositionX(0);
        JijieButton->setPositionX(0);
    }
    m_keepOpen.insert(m_keepOpen.end(), {JijieButton.get(), m_popBack});
    // The target can vanish and the attempts can run out while the popup is open, so the buttons
    // are judged again each second.
    everySecond(&WildMonsterPopUp::showActions);
    fillBy(&WildMonsterPopUp::requestDetail);
    return true;
}

void WildMonsterPopUp::bindLayout(LayoutBinder& layout) {
    MonsterPopUp::bindLayout(layout);
    layout.members(
        BY_NAME(m_mainNode, m_popBack, node_tili001, Searchmart, JijieButton, guaitxt_002, guaiwu_lvtxt, m_attackNumText));
    layout.handler("onAttackButton", this, &WildMonsterPopUp::onAttackButton);
    layout.handler("onJijieButton", this, &WildMonsterPopUp::onJijieButton);
    layout.handler("onSearch", this, &WildMonsterPopUp::onSearch);
    layout.handler("monsterInfo", this, &WildMonsterPopUp::monsterInfo);
}

void WildMonsterPopUp::requestDetail() {
    sendAndThen(new WorldDetailCommand(m_tile.cityIndex, m_tile.serverId), this, &WildMonsterPopUp::onDetailCallback);
}

void WildMonsterPopUp::onDetailCallback(NetResult* result) {
    // Thousandths of a second become seconds: 90000 is kept as 90.
    m_registerTime = result->getParams()->number("registerTime") / 1000;
    showActions();
}

void WildMonsterPopUp::showActions() {
    auto kind = monster().kind();
    // showIfGone stands first so that its message appears even for a monster that is out of reach.
    bool offersFight = !showIfGone() && monster().isInReach();
    // An Ordinary monster gets the attack button and the stamina, OfAlliance the rally button and
    // the stamina, and Counted both buttons with the number of attacks left.
    m_btn->setVisible(offersFight && kind != MonsterType::OfAlliance);
    JijieButton->setVisible(offersFight && kind != MonsterType::Ordinary);
    node_tili001->setVisible(offersFight && kind != MonsterType::Counted);
    m_attackNumText->setVisible(offersFight && kind == MonsterType::Counted);
    m_attackNumText->setString(textFor(Text::monsterAttacksLeftToday, DailyAttempts::atHoarders().left()));
    Searchmart->setVisible(!monster().isInReach());
}

std::string WildMonsterPopUp::lockText() const {
    // The text goes straight in front of another line, so it is empty when nothing is locked and
    // ends in a line break otherwise.
    if (monster().isInReach()) return {};
    auto level = CC_ITOA(monster().levelInReach());
    return (monster().kind() == MonsterType::Ordinary
                ? textFor(Text::beatLowerMonsterFirst, level)
                : textFor(Text::beatNamedMonsterFirst, level, textFor(Text::goblinHoarder))) +
           "\n";
}

void WildMonsterPopUp::onAttackButton() {
    playSoundEffect("attack");
    // The target is checked before the price, so a player whose target has gone is not told about
    // stamina as well. Here an Ordinary monster costs stamina and the other kinds a daily attack.
    if (closeIfGone() || tellIfUnableToPay(monster().kind() != MonsterType::Ordinary)) return;
    world().openMarchDeploy({.point = m_tile.getMainIndex(), .ownerFlag = 0});
    closeSelf();
    tellGuide("WildMonster_attack");
}

void WildMonsterPopUp::onJijieButton() {
    playSoundEffect("currency");
    // For a rally, countsRallies() picks the price, not the kind as in onAttackButton.
    if (!closeIfGone() && !tellIfUnableToPay(monster().countsRallies())) onClickButton();
}

/// Whether the player lacks one of today's attacks, or the stamina, which he is told then.
bool WildMonsterPopUp::tellIfUnableToPay(bool withDailyAttack) const {
    // Only the price that applies is looked at. False means that the player can pay and has been
    // told nothing.
    if (withDailyAttack ? !DailyAttempts::atHoarders().areUsedUp() : world().canAttackMonster(monster().id())) return false;
    if (withDailyAttack) YesNoDialog::showYesDialog(textFor(Text::noAttemptsLeftToday));
    else refuse(Text::notEnoughStamina);
    return true;
}

void WildMonsterPopUp::onClickButton() {
    // When no rally is possible the popup closes, but a lord whose level is too low is told so and
    // keeps it open.
    if (tellIfNoRallyIsPossible()) return closeSelf();
    if (monster().kind() == MonsterType::OfAlliance && monster().tellIfLordIsTooLow("allianceMonster")) return;
    CityAttack attack{.cityLevel = world().holderOf(m_tile.playerName).level, .registerTime = m_registerTime};
    if (!attack.isOnNewcomer()) return openAllianceMassView();
    // The first callback goes on to the rally, the second closes the popup.
    YesNoDialog::marchAlertShow(textFor(Text::askToAttackNewcomer),
                                Callback::create(this, &WildMonsterPopUp::openAllianceMassView),
                                Callback::create(this, &WildMonsterPopUp::closeSelf));
}

void WildMonsterPopUp::openAllianceMassView() {
    alliances().openAllianceMassView(MarchTarget(m_tile));
    closeSelf();
}

void WildMonsterPopUp::onSearch() {
    if (tellIfAbroad()) return;
    // The search asks for the level that lockText names, so the result is a monster the player can
    // fight now.
    int kind = monster().kind() == MonsterType::Ordinary ? SearchInfoView::Monster : SearchInfoView::Goblin;
    (new WorldSearchPointCommand(kind, monster().levelInReach()))->sendAndRelease();
    playSoundEffect("currency");
    closeSelf();
}

void WildMonsterPopUp::monsterInfo() {
    playSoundEffect("currency");
    if (m_troops) {
        // m_troops is also the switch between the two views. The exchange empties it before the
        // node goes, so the lines below bring the description back. If create gives null, the
        // description stays in view.
        std::exchange(m_troops, nullptr)->removeFromParent();
    } else if ((m_troops = MonstersInformation::create(monster().item()->text("arm")))) {
        m_troops->setPosition(0, m_nameAndLvText->getPosition().y - 50);
        m_mainNode->getParent()->addChild(m_troops);
    }
    m_mainNode->setVisible(!m_troops);
    m_popBack->setVisible(m_troops != nullptr);
}
