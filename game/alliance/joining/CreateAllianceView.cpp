/*
 * Runs the form for founding an alliance. Each change of the name is judged at once, by its length
 * here and then by the server; the button checks the length again and sends the request. After a
 * success the form closes and a dialog takes over, whose confirmation leads the founder home and
 * tells the kingdom. A refill that finds the player a member closes the form as well.
 */
#include "game/alliance/joining/CreateAllianceView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/alliance/joining/Founding.h"
#include "game/alliance/joining/NameCheck.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ChatController.h"
#include "game/chat/KeptWords.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/Dialogs.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr int longestIntroduction = 100;

/// Leads the founder home, and tells the kingdom.
void proclaimAlliance(Object*) {
    // This waits for the player to confirm the dialog, and `ownAlliance()` below is his only while
    // he is still a member.
    if (!player().isInAlliance()) return;
    playSoundEffect("currency");
    alliances().addAnnounceEvent();
    forgetAllAndOpen<AllianceInfoView>(&ownAlliance());
    auto line = ChatLine::ofGame(ChatPost::Proclamation, Text::iFoundedAlliance, ownAlliance().name);
    chat().say(ChatChannel::Country, line.withHint());
}

}  // namespace

bool CreateAllianceView::init() {
    if (!setLayout("AllianceCreateAllianceView")) return false;
    m_nameBox->setDelegate(this);
    m_nameBox->setCapitals(Capitals::Sentences);
    m_introBox->setMaxChars(longestIntroduction);
    m_introBox->setLineNumber(5);
    // The introduction outlasts the form as a draft; `onCreated` and `leaveAsMember` empty the box
    // once the alliance has it.
    keptWords().follow(m_introBox, WordsBox::ofForm("founding"));
    m_iconGold->setVisible(foundingTerms() != FoundingTerms::Free);
    m_createBtnCost->setString(foundingCostText(textFor(Text::foundingNeedsCastleLevel, CC_CMDITOA(levelToFound()))));
    for (auto& torch : {m_fireNode1, m_fireNode2}) lightTorch(torch);
    refillAfter(this, StateKind::Alliance, &CreateAllianceView::leaveAsMember);
    return true;
}

void CreateAllianceView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_fireNode1, m_fireNode2, m_nameBox, m_nameOkNode, m_introBox, m_iconGold, m_createBtnCost));
    layout.handler("ontClickCreate", this, &CreateAllianceView::ontClickCreate);
    layout.handler("onCancelClick", this, &CreateAllianceView::closeWithSound);
}

void CreateAllianceView::editBoxChanged(EditBox* box, const std::string& name) {
    // The old verdict goes first, since it was about another name; an empty box shows none.
    m_nameOkNode->removeAllChildren();
    if (name.empty()) return;
    // Only a name of fitting length is worth a request; for the rest the verdict is negative at
    // once.
    if (hasLengthOfAllianceName(name)) sendNameCheck(new CheckAllianceNameCommand(name), box, m_nameOkNode);
    else showVerdict(m_nameOkNode, false);
}

void CreateAllianceView::ontClickCreate() {
    // Keeps a second tap from founding twice while the first request is under way. The flag is set
    // only after the name has passed, so a refused name does not lock the button.
    if (m_isFounding) return;
    playSoundEffect(foundingTerms() == FoundingTerms::Free ? "determine" : "diamonds");
    auto name = m_nameBox->getText();
    if (!hasLengthOfAllianceName(name)) {
        // The length is known to be wrong here, so a name that is not too short must be too long.
        bool isTooShort = lettersIn(name) < fewestLettersInName;
        YesNoDialog::showYesDialog(textFor(isTooShort ? Text::allianceNameTooShort : Text::nameIsTooLong));
        return;
    }
    m_isFounding = true;
    auto* command = new CreateAllianceCommand(name, "", "", m_introBox->getText(), defaultAllianceLanguage(state().language));
    command->waitOver();
    sendAndHear(command, this, &CreateAllianceView::onCreated);
}

void CreateAllianceView::onCreated(NetResult* result) {
    // Cleared before the result is looked at, so that the player can try again after a failure.
    // His introduction stays in the box in that case.
    m_isFounding = false;
    if (!result->isSuccess()) return;
    m_introBox->setText("");
    if (!result->getData()) return popups().removeAllPopupView();  // the reply leaves the alliance out
    closeSelf();
    // The dialog outlives this form, which has just closed; its callback is therefore a free
    // function without a target.
    YesNoDialog::showVariableTitle(textFor(Text::youFoundedAlliance, ownAlliance().name),
                                   Callback::create(nullptr, proclaimAlliance), textFor(Text::confirm), true);
}

/// Closes the screen for a member: an alliance has let the player in, or he has founded his own though the answer was lost.
void CreateAllianceView::leaveAsMember() {
    // The state is also refilled for players who are still without an alliance, and their form
    // stays open.
    if (!player().isInAlliance()) return;
    // If another alliance has let him in, its introduction will normally differ, and the words he
    // wrote remain as a draft.
    if (ownAlliance().intro == m_introBox->getText()) m_introBox->setText("");  // the introduction has arrived
    closeSelf();
}
