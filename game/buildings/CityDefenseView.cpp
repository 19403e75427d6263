/*
 * Shows how much defence the city wall has left, when it can be repaired and whether the city
 * burns. Each second, and when CityFire calls back after a repair or an extinguishing, updateInfo
 * reads the figures anew and decides once whether the wall is whole and whether there is fire.
 * showStatus and showFire get that decision instead of asking again, so the texts and the flames
 * agree.
 */
#include "game/buildings/CityDefenseView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/status/CityFire.h"
#include "game/common/Percent.h"
#include "game/models/city/GridType.h"
#include "game/models/State.h"
#include "game/texts/army/Care.h"
#include "game/texts/castle/CityInfo.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

void addFiresOfWar(Node* holder) {
    for (Vec2 place : {Vec2{0, -10}, {90, 100}, {-150, 50}, {-50, 160}}) addParticles(holder, "WarFire", 5, place);
}

void addFireOfRelicGround(Node* holder) {
    for (float x : {-260.f, 260.f}) addEffects(holder, {"BrokenCityUIFire_1"}, {x, 0});
    addEffects(holder, {"BrokenCityUIFire_2", "BrokenCityUIFire_3", "BrokenCityUIFire_4"});
}

}  // namespace

bool CityDefenseView::init() {
    // The layout comes first, because the members used below are bound to it.
    if (!setLayout("CityDefenseView")) return false;
    setTitleName(textFor(Text::cityWall));
    for (auto& torch : {m_fireNode1, m_fireNode2}) addParticles(torch, "UiFire", 4);
    showGoldPrice(m_fuFeiValue, CityFire::extinguishPrice());
    everySecond(&CityDefenseView::updateInfo);
    return true;
}

void CityDefenseView::updateInfo() {
    int64_t defence = CityFire::defence(), full = CityFire::defenceOfWall();
    // A whole wall counts as not burning, whatever CityFire says. A maximum of 0 with no defence
    // left is whole as well, so percentOf is not given that 0 to divide by.
    bool isWhole = defence >= full, burns = !isWhole && CityFire::isBurning();
    m_defbar->setPercent(isWhole ? 100 : percentOf(defence, full));
    m_defbarLabel->setString(textFor(Text::cityDefenceOfMaximum, CC_CMDITOA(defence), CC_CMDITOA(full)));
    m_fullbar->setVisible(isWhole);
    m_fullTip->setVisible(isWhole);
    m_middleNode->setVisible(!isWhole);
    showRepair();
    showStatus(burns);
    showFire(burns);
}

void CityDefenseView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_fireNode1, m_fireNode2, m_smokeNode, m_wallPicture, m_middleNode, m_defbar, m_fullbar, m_fullTip,
                           m_defbarLabel, m_defMsgLabel, m_statusTxt, m_statusDesc, m_timeDesc, m_defBtn, m_fireLabel, m_defLabel,
                           m_fufeiBtn, m_fuFeiValue));
    layout.handler("onHelpClick", this, &CityDefenseView::onHelpClick);
    layout.handler("onClickAddDefense", this, &CityDefenseView::onClickAddDefense);
    layout.handler("onFuFeiClick", this, &CityDefenseView::onFuFeiClick);
}

void CityDefenseView::showRepair() {
    // The wait runs the button: above 0 it is disabled and its title counts down, at 0 the two
    // labels show the repair and its amount.
    int64_t wait = CityFire::secondsToRepair();
    m_defBtn->setEnabled(wait == 0);
    CCCommonUtils::setButtonTitle(m_defBtn, wait == 0 ? "" : CC_SECTOA(wait));
    m_fireLabel->setString(wait == 0 ? textFor(Text::repairWall) : "");
    m_defLabel->setString(wait == 0 ? changeText(CityFire::repairAmount()) : "");
}

void CityDefenseView::showStatus(bool burns) {
    // The pair is a loss of so much defence in so many seconds; it is used just for the text of a
    // burning city.
    auto [defence, seconds] = CityFire::burnRate();
    m_fufeiBtn->setEnabled(burns);
    m_defMsgLabel->setString(textFor(burns ? Text::cityBurnsWallWeakens : Text::wallIsDamaged));
    m_statusTxt->setString(textFor(burns ? Text::cityOnFire : Text::wallRepairs));
    m_statusDesc->setString(burns ? textFor(Text::wallLosesDefence, CC_CMDITOA(defence), CC_ITOA(seconds))
                                  : textFor(Text::peopleMendWallFreely));
    m_timeDesc->setString(burns ? textFor(Text::cityBurnsForAnother, CityFire::roughTimeOfFire())
                                : textFor(Text::nothingIsBurning));
}

void CityDefenseView::showFire(bool burns) {
    constexpr Color3 sooty{96, 74, 70};  // light flames would make pale walls look transparent
    // Stores the new value and compares the old one. The call comes each second, so without this
    // return the fires would pile up on the node.
    if (std::exchange(m_showsFire, burns) == burns) return;
    m_wallPicture->setColor(burns ? sooty : white);
    // Everything on the node goes, so it may hold nothing but fires.
    if (!burns) m_smokeNode->removeAllChildren();
    else if (state().gridType == GridType::NearThrone) addFireOfRelicGround(m_smokeNode);
    else addFiresOfWar(m_smokeNode);
}

void CityDefenseView::onHelpClick() { openPopup(TipsView::create(textFor(Text::cityFireExplained))); }

// The callback refreshes the view without waiting for the next second.
void CityDefenseView::onClickAddDefense() { CityFire::repair(Callback::create(this, &CityDefenseView::updateInfo)); }

void CityDefenseView::onFuFeiClick() { CityFire::askToExtinguish(Callback::create(this, &CityDefenseView::updateInfo)); }
