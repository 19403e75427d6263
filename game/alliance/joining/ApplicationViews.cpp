/*
 * Handles the words that go with an application, at both ends: one popup lets the applicant write
 * them, the other shows them to an officer. The writer's draft is kept while he types, and emptied
 * once it is sent or declined. Closing by the cross does neither: nothing is sent and the draft
 * stays.
 */
#include "game/alliance/joining/ApplicationViews.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/base/LocalController.h"
#include "game/chat/KeptWords.h"
#include "game/common/texts/NameTexts.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

// Limits both the writing and the showing, so the two popups agree on what fits.
constexpr int longestMessage = 120;

}  // namespace

bool AllianceApplyInfoView::init(const std::string& allianceId) {
    if (!setLayout("JoinAllianceInfoView")) return false;
    m_allianceId = allianceId;
    m_messageBox->setMaxChars(longestMessage);
    m_messageBox->setLineNumber(6);
    // The key holds the alliance's id, so words meant for one alliance do not turn up in the
    // application to another.
    keptWords().follow(m_messageBox, WordsBox::ofForm("application/" + allianceId));
    lightLivelyTorches({m_fireNode1, m_fireNode2});
    return true;
}

void AllianceApplyInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_fireNode1, m_fireNode2, m_messageBox));
    layout.handler("Btnrumengguanbi", this, &AllianceApplyInfoView::onCloseClick);
    layout.handler("onSendClick", this, &AllianceApplyInfoView::onSendClick);
    layout.handler("onNoSendClick", this, &AllianceApplyInfoView::onNoSendClick);
}

void AllianceApplyInfoView::onSendClick() {
    m_messageBox->closeIME();
    sendAndWait(new AllianceApplyInfoSendCommand(m_allianceId, m_messageBox->getText()), this, &AllianceApplyInfoView::onSent);
}

void AllianceApplyInfoView::onSent() {
    // The box is emptied only now that the server has answered; if the sending fails, the words
    // are still there for another try.
    m_messageBox->setText("");
    closeSelf();
    CCCommonUtils::flyWarning(textFor(Text::applicationMessageSent));
}

// Declining still tells the server, with an empty message, and closes without waiting for an
// answer.
void AllianceApplyInfoView::onNoSendClick() {
    m_messageBox->setText("");
    (new AllianceApplyInfoSendCommand(m_allianceId, ""))->sendAndRelease();
    closeSelf();
}

bool AllianceApplyMessageView::init(const std::string& message) {
    if (!setLayout("JoinAllianceInfoView02")) return false;
    m_messageLabel->setString(readable(message, longestMessage));
    closeOnTapOutside(m_bgNode);
    // An officer who loses his membership loses the popup too.
    alliances().closeWithMembership(this);
    return true;
}

void AllianceApplyMessageView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_bgNode, m_messageLabel)); }
