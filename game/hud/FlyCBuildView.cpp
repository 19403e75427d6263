/*
 * Fills a banner with gains and fades it in. init sets the fixed names and glows once and hides
 * the banner; onShowInfo and onShowPowerInfo then set the values and leave the placing, the
 * animation and the sparks to showItems.
 */
#include "game/hud/FlyCBuildView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/Effects.h"
#include "game/ui/animations/ParticleSeries.h"

using namespace engine;

bool FlyCBuildView::init() {
    if (!setLayout("FlyCBuildView")) return false;
    m_expName->setString(textFor(Text::resourceExperience));
    m_powerName->setString(textFor(Text::overallPower));
    addParticles(m_expNode, "UIGlowLoop", 2);
    addParticles(m_powerNode, "UIGlowLoop", 2);
    setVisible(false);
    return true;
}

void FlyCBuildView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_expItemNode, m_powerItemNode, m_expNode, m_powerNode, m_particleNode, m_expName, m_expValue,
                           m_powerName, m_powerValue));
}

void FlyCBuildView::onShowInfo(int exp, int power) {
    m_expValue->setString(changeText(exp));
    m_powerValue->setString(changeText(power));
    showItems(exp > 0, power >= 1);
}

void FlyCBuildView::onShowPowerInfo(float power) {
    // Zero gets a plus sign, too; a negative value gets nothing in front of it here.
    m_powerValue->setString((power >= 0 ? "+" : "") + CC_CMDITOAD(power));
    showItems(false, true);
}

void FlyCBuildView::showItems(bool exp, bool power) {
    constexpr float shift = 30;  // two items make room for each other
    m_expItemNode->setVisible(exp);
    // With both items, experience stands at 30 and power at -30; an item alone stands at 0.
    m_expItemNode->setPositionX(power ? shift : 0);
    m_powerItemNode->setVisible(power);
    m_powerItemNode->setPositionX(exp ? -shift : 0);

    setVisible(true);
    getAnimationManager()->play("FadeIn");
    // Takes away the sparks of the last showing, which would otherwise pile up; new ones follow
    // 0.4 seconds later.
    m_particleNode->removeAllChildren();
    scheduleOnce(&FlyCBuildView::addSparks, 0.4f);
}

void FlyCBuildView::addSparks(float) { addParticles(m_particleNode, "Construction", 8); }
