/*
 * Shows one soldier type's values with the bonuses and the stone cost of its next step, and sends
 * the command that takes that step. init() keeps the type's id and no pointer; refresh() and
 * onStrengthened() look the type up by it each time, so they show the army data as they stand. A
 * successful step runs from strengthen() to onStrengthened(), which tells the player, redraws the
 * view and posts trainingChanged for other listeners.
 */
#include "game/troops/training/SoldierStrengthenView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Barracks.h"
#include "game/troops/ArmyController.h"
#include "game/troops/News.h"
#include "game/troops/TrainingCommands.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

// The cast cuts off the fraction and doesn't round: 12.9 becomes "+12%".
std::string bonusText(double percent) { return fmt::format("+{}%", int(percent)); }

}  // namespace

bool SoldierStrengthenView::init(const ArmyInfo* type) {
    // The null check stands first because the lines below read the type. Either failure makes
    // init() return false.
    if (!type || !setLayout("solderinfo_strengthen1.csb")) return false;
    // Must be set before refresh() runs, which finds the type by this id.
    m_id = type->getRealItemId();
    m_title->setString(type->getName());
    showIcon(m_picture, type->getIcon(), 180);
    fillBy(&SoldierStrengthenView::refresh);
    // Resources count as well as the army, because the colour of the cost depends on the stone in
    // stock.
    refillAfter(this, StateKind::Army | StateKind::Resources);
    return true;
}

void SoldierStrengthenView::bindLayout(LayoutBinder& layout) {
    layout.member("soldier_title", m_title);
    layout.member("node_soldierImg", m_picture);
    layout.member("gongjizhi", m_values[0]);
    layout.member("fangyuzhi", m_values[1]);
    layout.member("shengmingzhi", m_values[2]);
    // The layout counts from 1 and the array from 0: "jiacheng1" is m_bonuses[0], the attack, and
    // "jiacheng3" is m_bonuses[2], the health.
    for (size_t i = 0; i < m_bonuses.size(); ++i) layout.member(fmt::format("jiacheng{}", i + 1), m_bonuses[i]);
    layout.member("Text_2", m_level);
    layout.member("txt_2", m_nextLevel);
    layout.member("m_dangqianshu", m_bonus);
    layout.member("m_xiajishu", m_nextBonus);
    layout.member("node", m_nextStep);
    layout.member("spNode0", m_costNode);
    layout.member("zhi3", m_cost);
    layout.member("zhi_3", m_stone);
    layout.handler("onStrengthenClick", this, &SoldierStrengthenView::strengthen);
    layout.handler("onCloseClick", this, &SoldierStrengthenView::closeSelf);
}

void SoldierStrengthenView::refresh() {
    auto* known = ArmyController::findSoldiers(m_id);
    // If the id isn't found, the view keeps what it showed before.
    if (!known) return;
    auto& type = *known;
    m_values[0]->setString(CC_CMDITOA(type.attack));
    m_values[1]->setString(CC_CMDITOA(type.defence));
    m_values[2]->setString(CC_CMDITOA(type.health));
    m_bonus->setString(bonusText(type.currAttackAdd));
    bool hasNextStep = canBeStrengthened(type);
    // At the last step a text takes the place of the number, and the whole node for the next step
    // is hidden.
    m_level->setString(hasNextStep ? CC_ITOA(type.level) : textFor(Text::highestSoldierLevel));
    m_nextStep->setVisible(hasNextStep);
    if (hasNextStep) showNextStep(type);
}

// Call it only when canBeStrengthened() holds, as refresh() does: `strong` is read at the present
// level without a check of its size.
void SoldierStrengthenView::showNextStep(const ArmyInfo& type) {
    m_nextLevel->setString(CC_ITOA(type.level + 1));
    m_nextBonus->setString(bonusText(type.nextAttackAdd));
    m_bonuses[0]->setString(bonusText(type.attackAdd));
    m_bonuses[1]->setString(bonusText(type.defenceAdd));
    m_bonuses[2]->setString(bonusText(type.healthAdd));
    // The present level is the index of the next step's price: a type at level 3 pays strong[3] to
    // reach level 4.
    int64_t cost = integerOf(type.strong[size_t(type.level)]), stone = state().resourceInfo.stone;
    m_costNode->setVisible(cost > 0);
    m_cost->setString("/" + CC_CMDITOA(cost));
    // Exactly enough stone is enough: 500 of 500 keeps the normal ink, 499 gets the colour for
    // missing.
    m_cost->setColor(stone < cost ? missingInkColor : inkColor);
    m_stone->setString(CC_CMDITOA(stone));
}

void SoldierStrengthenView::strengthen() {
    sendAndWait(new SoldierStrengthenCommand(m_id), this, &SoldierStrengthenView::onStrengthened);
}

void SoldierStrengthenView::onStrengthened() {
    // Looked up again after the command, so the hint names the level the army data hold now.
    auto* type = ArmyController::findSoldiers(m_id);
    if (!type) return;
    CCCommonUtils::flyHint("science_icon.png", textFor(Text::soldiersStrengthened),
                           textFor(Text::soldiersReachedLevel, type->getName(), CC_ITOA(type->level)));
    refresh();
    post(News::trainingChanged);
}
