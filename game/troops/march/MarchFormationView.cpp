/*
 * Edits the two saved formations on one screen. The march button serves as the save button, and
 * whether it is enabled is also the mark for unsaved changes: choosing soldiers enables it, saving
 * disables it. showState relies on that mark to decide between the saved counts and the player's
 * changes. Changes to the formation not shown wait in m_unsaved.
 */
#include "game/troops/march/MarchFormationView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Items.h"
#include "game/items/bag/UseItemStatusView.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/troops/march/Formation.h"
#include "game/troops/News.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// Used both to look for items and to open their view, so the add button and the view go by the
// same type.
constexpr int marchSizeStatus = 14;

}  // namespace

bool MarchFormationView::init(int formation) {
    if (!SoldierChoiceView::init("MarchFormationView")) return false;
    // Must come before getFormationDetail, which would take an enabled button for unsaved changes.
    m_marchBtn->setEnabled(false);
    getFormationDetail(formation);
    observe(News::formationChosen, [this] { m_marchBtn->setEnabled(true); });
    return true;
}

int MarchFormationView::onCountChosen(const std::string& soldierId, int count) {
    int chosen = m_choice.choose(soldierId, count);
    post(News::formationChosen);
    return chosen;
}

void MarchFormationView::bindLayout(LayoutBinder& layout) {
    SoldierChoiceView::bindLayout(layout);
    layout.members(BY_NAME(m_addBtn));
    layout.handler("onFormation1Click", this, &MarchFormationView::onFormation1Click);
    layout.handler("onFormation2Click", this, &MarchFormationView::onFormation2Click);
    layout.handler("onClickMarchBtn", this, &MarchFormationView::onClickMarchBtn);
    layout.handler("onClickQuickBtn", this, &MarchFormationView::onClickQuickBtn);
    layout.handler("onAddClick", this, &MarchFormationView::onAddClick);
}

void MarchFormationView::updateLoadInfo() {
    SoldierChoiceView::updateLoadInfo();
    m_msg2Label->setString(CC_CMDITOA(int64_t(troops().m_loadNum)));
    bool hasItems = CCCommonUtils::getTypeArray(marchSizeStatus)->size() > 0;  // none in a small castle
    m_addBtn->setVisible(!isMarchEnlarged() && hasItems);
}

void MarchFormationView::getFormationDetail(int number) {
    if (m_formationIndex == number) return;
    auto changed = m_marchBtn->isEnabled() ? std::optional(m_choice) : std::nullopt;
    // Swaps the changes of the formation being left for those kept of the other; with two
    // formations one place is enough. After changes to 1, a tap on 2 puts them aside, and a tap on
    // 1 brings them back.
    auto unsaved = std::exchange(m_unsaved, std::move(changed));
    m_formationIndex = number;
    setTitleName(textFor(number == 1 ? Text::firstFormationTitle : Text::secondFormationTitle));
    m_formationBtn1->setSelected(number == 1);
    m_formationBtn2->setSelected(number == 2);
    // Set before showState, which would otherwise replace the restored changes with the saved
    // counts.
    m_marchBtn->setEnabled(unsaved.has_value());
    if (unsaved) m_choice = *unsaved;
    showState();
    // Only for a formation shown as saved: 5,000 saved with a limit of 4,000 brings the warning.
    if (!unsaved && Formation(number).total() > m_choice.limit()) CCCommonUtils::flyWarning(textFor(Text::formationIsTooLarge));
}

/// Shows what the player has not changed as it is saved: an enlarged march has room for more of it.
void MarchFormationView::showState() {
    if (!m_marchBtn->isEnabled()) m_choice.replace(Formation(m_formationIndex).counts());
    SoldierChoiceView::showState();
}

void MarchFormationView::onClickMarchBtn() {
    Formation(m_formationIndex).save(m_choice.counts());
    CCCommonUtils::flyWarning(
        textFor(Text::formationSaved, textFor(m_formationIndex == 1 ? Text::formation1 : Text::formation2)));
    // Only after saving, for from here on showState reads the stored counts again.
    m_marchBtn->setEnabled(false);
}

void MarchFormationView::onClickQuickBtn() {
    playSoundEffect("currency");
    // Leaves without saving; changes not yet stored are not written to the device.
    leaveView(this);
}

void MarchFormationView::onAddClick() {
    openFullView(
        UseItemStatusView::create(marchSizeStatus, textFor(Text::bonusMarchSize), textFor(Text::bonusMarchSizeExplained)));
}
