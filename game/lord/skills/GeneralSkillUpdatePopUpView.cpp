/*
 * Shows one skill with its level, value and needs, and spends free points on it. raise changes the
 * level in the shared GeneralSkillInfo first and then asks for a save; the news of the save's end,
 * good or bad, leads to onSaveEnded, which redraws and closes the popup at the highest level. On
 * exit the level is compared with the one at opening, and the news posted then tells the list of
 * skills to rebuild and to save its tree.
 */
#include "game/lord/skills/GeneralSkillUpdatePopUpView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/common/Percent.h"
#include "game/common/texts/Names.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/News.h"
#include "game/lord/skills/SkillTypes.h"
#include "game/models/lord/SkillNeeds.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Battle.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// Harvest, Gathering and Forts put the base figure into the text as it is. Muster needs two
// figures, so "5|10" fills in 5 and 10, and a base that does not split into exactly two gives an
// empty description. Other types take no figure.
std::string descriptionOf(const Dictionary* skill) {
    auto key = skill->text("description"), figure = skill->text("base");
    int type = skill->integer("type");
    if (isAmong(type, {SkillType::Harvest, SkillType::Gathering, SkillType::Forts})) return textFor(key, figure);
    if (type != SkillType::Muster) return textFor(key);
    auto figures = CCCommonUtils::splitString(figure, "|");
    return figures.size() == 2 ? textFor(key, figures[0], figures[1]) : "";
}

// Lists the skills that unlock this one, with their levels. With several, one of them is enough,
// as the chosen text says; a skill without needs gives an empty string.
std::string needsOf(const GeneralSkillInfo& skill) {
    std::vector<std::string> needs;
    for (auto& needed : needsOfSkill(skill.skillId))
        needs.push_back(CCCommonUtils::getNameById(needed.skillId) + " " + levelText(needed.points));
    if (needs.empty()) return "";
    return textFor(needs.size() == 1 ? Text::talentNeeds : Text::talentNeedsOneOf, joined(needs, ", "));
}

void tellNoPoints() { CCCommonUtils::flyHint("science_icon.png", "", textFor(Text::noTalentPointsLeft)); }

}  // namespace

bool GeneralSkillUpdatePopUpView::init(GeneralSkillInfo* skill) {
    if (!skill || !setLayout("TIPS_wujiang_02")) return false;
    m_skill = skill;
    // Kept for onExit, which uses it to tell whether anything changed.
    m_firstLevel = skill->totalPoint;
    m_titleText->setString(CCCommonUtils::getNameById(skill->skillId));
    m_descriptionText->setString(descriptionOf(rowFor(skill->skillId)));
    showIcon(m_picContainer, CCCommonUtils::getIcon(skill->skillId), 104);

    closeOnTapOutside(m_clickArea);
    fillBy(&GeneralSkillUpdatePopUpView::showLevel);
    // A failed save is observed as well, because raise has already changed the level on show.
    for (auto news : {News::skillSaved, News::skillNotSaved}) observe(news, &GeneralSkillUpdatePopUpView::onSaveEnded);
    return true;
}

void GeneralSkillUpdatePopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickArea, m_titleText, m_picContainer, m_numTxt, m_descriptionText, m_lvText, m_nextLVText, m_arrow,
                           m_proNode, m_nextPro, m_progress, m_curProTxt, m_addTxt, m_needsText, m_updateBtn));
    layout.member("tianfu_guanbi", m_tianfuGuanbi);
    layout.member("tianfu_jiaman", m_tianfuJiaman);
    layout.handler("Btntianfuguanbi", this, &GeneralSkillUpdatePopUpView::Btntianfuguanbi);
    layout.handler("onUpdateClick", this, &GeneralSkillUpdatePopUpView::onUpdateClick);
    layout.handler("Btntianfujiaman", this, &GeneralSkillUpdatePopUpView::Btntianfujiaman);
}

// A name other than these two gives the popup itself.
Node* GeneralSkillUpdatePopUpView::getGuideNode(std::string_view name) {
    if (name == "learn") return m_updateBtn;
    if (name == "out") return m_tianfuGuanbi;
    return this;
}

void GeneralSkillUpdatePopUpView::onExit() {
    // Opening and closing without a raise posts nothing, so the list neither rebuilds nor saves.
    if (m_skill->totalPoint == m_firstLevel) return;
    // The list refreshes 0.7 seconds after skillChosen but at once after skillsChanged, so a skill
    // just brought to its highest level keeps its old cell a little longer.
    if (isMastered()) post(News::skillChosen, boxed(m_skill->skillId));
    else post(News::skillsChanged);
}

int GeneralSkillUpdatePopUpView::freePoints() const {
    auto* general = GeneralManager::findGeneral(m_skill->generalUid);
    // Without the general there are no points to spend, which makes raise stop at its hint.
    return general ? generals().getTotalFreeSkillPoint(*general) : 0;
}

void GeneralSkillUpdatePopUpView::showButtons() {
    CCCommonUtils::setButtonTitle(m_updateBtn, textFor(m_skill->isLocked() ? Text::stillLocked : Text::learnTalent));
    m_needsText->setString(m_skill->isLocked() ? needsOf(*m_skill) : "");
    // At the highest level both buttons vanish; a locked skill keeps them in view but disabled,
    // next to the text of its needs.
    for (auto& button : {m_updateBtn, m_tianfuJiaman}) {
        button->setVisible(!isMastered());
        button->setEnabled(!m_skill->isLocked());
    }
}

void GeneralSkillUpdatePopUpView::showLevel() {
    int level = m_skill->totalPoint, most = m_skill->maxLv;
    m_numTxt->setString(levelText(shareText(level, most)));
    m_lvText->setString(levelText(level));
    m_lvText->setVisible(!isMastered());
    m_arrow->setVisible(!isMastered());
    // At 3 of 5 this reads 4, with the current level and the arrow beside it. At 5 of 5 it stays
    // 5, and those two are hidden.
    m_nextLVText->setString(levelText(std::min(level + 1, most)));
    m_progress->setPercent(percentOf(level, most));
    // One level ahead of m_progress, so the part beyond it shows what the next point would add.
    m_nextPro->setPercent(percentOf(level + 1, most));
    showValue();
    showButtons();
}

void GeneralSkillUpdatePopUpView::showValue() {
    // Relies on the order of SkillType: types from Recall on have no value to show.
    m_proNode->setVisible(m_skill->skillType < SkillType::Recall);
    float step = m_skill->addValues.empty() ? 0 : m_skill->addValues.front(), value = step * m_skill->totalPoint;
    // Percentages are kept in hundredths: a step of 250 at level 3 makes 750, shown as 7.5%, with
    // +2.5% for the next level. Other values are shown whole, and their step is taken from the
    // skill's row.
    bool isPercentage = m_skill->typeValue == 0;
    m_curProTxt->setString(isPercentage ? fmt::format("{:.1f}%", value / 100) : fmt::format("{:.0f}", value));
    m_addTxt->setString(isPercentage ? fmt::format("+{:.1f}%", step / 100) : "+" + rowFor(m_skill->skillId)->text("add"));
    m_addTxt->setVisible(!isMastered());
}

void GeneralSkillUpdatePopUpView::raise(int mostLevels) {
    playSoundEffect("determine");
    if (isMastered()) return;
    // A level may need more than one free point, so the need is compared and not just zero.
    if (freePoints() < m_skill->getUpgradeSkillPointNeed()) return tellNoPoints();
    // Takes the smallest of the levels asked for, the levels left and the free points. At level 4
    // of 10 with 3 free points, the button for the maximum asks for 10, could use 6 and gets 3.
    m_skill->totalPoint += std::min({mostLevels, m_skill->maxLv - m_skill->totalPoint, freePoints()});
    Waiting waiting;
    generals().saveSkill(m_skill->abilityId, m_skill->skillId);
}

/// Shows the skill's level after a save, and closes at the highest one. What was saved may be another skill, which the player has
/// raised before he opened this one.
void GeneralSkillUpdatePopUpView::onSaveEnded(const std::string& skillId) {
    // Redrawn for another skill's save too, as that one can change what is unlocked; closing and
    // the hint below are kept for this skill.
    showLevel();
    if (skillId != m_skill->skillId) return;
    if (isMastered()) closeSelf();
    else if (freePoints() <= 0) tellNoPoints();
}

void GeneralSkillUpdatePopUpView::onUpdateClick() {
    m_updateBtn->setTakesQuickTaps(true);  // from now on: before, a second tap on the talent itself may have landed here
    raise(1);
    tellGuide("GSU_learn");
}

void GeneralSkillUpdatePopUpView::Btntianfuguanbi() {
    // Closing runs onExit, which posts the change; nothing of this object is used afterwards.
    closeSelf();
    tellGuide("GSU_out");
}
