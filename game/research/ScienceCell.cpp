/*
 * Draws one piece of research in the tree and keeps it current. The cell stores only the
 * research's id and reads the record anew from ScienceController each time, so it has no copy that
 * could grow stale. A timer and two pieces of news lead to refreash, which sets level, colours and
 * mark and hands the seconds left to showCountdown.
 */
#include "game/research/ScienceCell.h"

#include "game/base/DeviceStore.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/News.h"
#include "game/research/ScienceController.h"
#include "game/research/SciencePopupView.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool ScienceCell::init(int researchId) {
    auto* research = ScienceController::findScience(researchId);
    if (!research || !setLayout("ScienceCellView")) return false;
    m_researchId = researchId;
    m_nameLabel->setString(research->getName());
    m_icon = showIcon(m_picNode, research->getIcon(), 104);

    everySecond(&ScienceCell::refreash);
    observe(News::researchStateChanged, &ScienceCell::refreash);
    observe(News::researchEnded, &ScienceCell::onResearchFinished);
    onTap(m_mainNode, &ScienceCell::onClick);
    return true;
}

void ScienceCell::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_mainNode, m_picNode, m_particleNode, m_nameLabel, m_lvLabel, m_timershow, m_timecntslabel, m_newIcon));
}

bool ScienceCell::isResearching() const {
    auto* research = ScienceController::findScience(m_researchId);
    return research && ScienceController::getSecondsLeft(*research) > 0;
}

void ScienceCell::refreash() {
    constexpr Color3 available{116, 205, 74}, unavailable{140, 153, 183};
    auto* research = ScienceController::findScience(m_researchId);
    if (!research) return;
    // A level below 0 is shown as 0, the same as research that hasn't been begun.
    int level = std::max(research->level, 0);
    m_lvLabel->setString(shareText(level, research->maxLv));
    m_lvLabel->setColor(level < research->maxLv && research->CanResearch() ? available : unavailable);
    CCCommonUtils::setSpriteGray(m_icon, level < 1);
    bool isMarkedNew = deviceStore().text(std::to_string(m_researchId)) == "1";  // by the upgrade that has opened it
    m_newIcon->setVisible(level < 1 && research->getCondition() == 0 && isMarkedNew);
    showCountdown(ScienceController::getSecondsLeft(*research));
}

void ScienceCell::showCountdown(int seconds) {
    if (seconds > 0) m_timecntslabel->setString(CC_SECTOA(seconds));
    // Whether the timer is visible serves as memory of the last state, so the sparks change only
    // when the countdown starts or ends. From 5 seconds to 4 only the text changes; from 1 to 0
    // the timer hides and the sparks go.
    if (m_timershow->isVisible() == (seconds > 0)) return;
    m_timershow->setVisible(seconds > 0);
    if (seconds > 0) showSparks(m_particleNode, {"researching"});
    else m_particleNode->removeAllChildren();
}

/// Shows the research anew: any piece may have been what this one waited for.
void ScienceCell::onResearchFinished(int researchId) {
    // Has to come before the burst: when the countdown has ended, refreash clears m_particleNode,
    // and would take the burst away with the sparks.
    refreash();
    if (researchId == m_researchId) addParticles(m_particleNode, "ScienceOut", 8);
}

void ScienceCell::onClick() {
    playSoundEffect("currency");
    tellGuide(fmt::format("SC2_{}", m_researchId));
    openPopup(SciencePopupView::create(m_researchId));
    if (!m_newIcon->isVisible()) return;
    m_newIcon->setVisible(false);
    // Overwrites the stored mark as well, because refreash reads it again and would bring the icon
    // back if it were only hidden here. The check above spares the store a write when there is no
    // mark to remove.
    remember(std::to_string(m_researchId), std::string());
}
