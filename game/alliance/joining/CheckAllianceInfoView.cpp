/*
 * Adds an alliance's demands to its card: they are written below the introduction, and a player
 * who falls short is stopped before any request goes out. The base class draws the page and sends
 * the requests, and calls the overrides here at its own steps. Once an application is in, the
 * player is offered to add a message.
 */
#include "game/alliance/joining/CheckAllianceInfoView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/joining/ApplicationViews.h"
#include "game/alliance/joining/Applying.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// Falling short of either limit is enough, while meeting it exactly passes: with a castle level of
// 10 asked, level 9 is too weak and level 10 is not. A limit of 0 keeps nobody out.
bool isPlayerTooWeakFor(const AllianceInfo& alliance) {
    return alliance.recruit == 0 &&
           (city().getMainCityLv() < alliance.castleRestriction || player().getTotalPower() < double(alliance.powerRestriction));
}

}  // namespace

void CheckAllianceInfoView::bindLayout(LayoutBinder& layout) {
    AllianceCardView::bindLayout(layout);
    layout.members(BY_NAME(m_RestrictApply));
}

std::string CheckAllianceInfoView::introduction() const {
    auto text = AllianceCardView::introduction();
    if (!hasRestrictions(*m_alliance)) return text;
    return fmt::format("{}\n\n{}\n{}{}\n{}{}", text, textFor(Text::applicantRequirements), textFor(Text::applicantCastleLevel),
                       m_alliance->castleRestriction, textFor(Text::applicantPower), CC_CMDITOA(m_alliance->powerRestriction));
}

void CheckAllianceInfoView::showButtons() {
    AllianceCardView::showButtons();
    // Reads the visibility that the base class has just set, so it has to follow that call.
    m_RestrictApply->setVisible(m_applyBtn->isVisible() && isPlayerTooWeakFor(*m_alliance));
}

bool CheckAllianceInfoView::tellIfHindered() const { return tellIfInCrossFight(); }

void CheckAllianceInfoView::applyAlliacne() {
    // `joinAlliacne` checks this again, but a hindered player should hear of the hindrance rather
    // than of his weakness.
    if (tellIfHindered()) return;
    if (isPlayerTooWeakFor(*m_alliance)) YesNoDialog::showYesDialog(textFor(Text::tooWeakForAlliance, m_alliance->name));
    else joinAlliacne();
}

void CheckAllianceInfoView::onApplicationChanged() {
    alliances().allianceListStale = false;  // the list holds the very record that has changed
    // This also runs after an application is taken back, when there is nothing to add words to.
    // Nor does the popup open once the page has left the screen.
    if (m_alliance->applied && isRunning()) openPopup(AllianceApplyInfoView::create(m_alliance->uid));
}
