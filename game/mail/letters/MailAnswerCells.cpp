/*
 * Shows invitations and applications within an opened mail and sends the player's answers.
 * `setData` gives an answer cell its view and offers the buttons as long as the mail is
 * unanswered. Answers go through `sendAnswer`, which marks the mail as dealt with when the server
 * agrees and reloads the view's contents when it does not. Accepting a move takes another way:
 * `CityMoves` receives the mail's uid along with the target. The card with an alliance's facts
 * answers nothing and also serves inside the invitation cell.
 */
#include "game/mail/letters/MailAnswerCells.h"

#include "game/alliance/AllianceFlagPar.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/joining/AllianceFacts.h"
#include "game/alliance/joining/Applying.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/PlayerPictures.h"
#include "game/mail/MailOpening.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/mail/Letters.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/Whereabouts.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/map/CityMoves.h"

using namespace engine;
using CCCommonUtils::setButtonTitle;

namespace {

// The usual end of an answer, handed to `sendAnswer` as `onAgreed`.
void putAway(MailReadingView& view) {
    playSoundEffect("cancel");
    view.leave();
}

/// An application is to the alliance that the player had when it came, and only its officers answer it.
bool mayAnswerApplication(const MailInfo& mail) {
    // A mail that names no alliance is judged by the player's office alone. If he has since become
    // an officer of alliance B, an application to alliance A is not his to answer.
    return isAllianceOfficer() && (mail.allianceId.empty() || isOwnAlliance(mail.allianceId));
}

}  // namespace

void MailAnswerCell::sendAnswer(CommandBase* command, std::function<void(MailReadingView&)> onAgreed) {
    // The callbacks capture this pointer and not the cell, so they need nothing from the row when
    // the answer comes.
    MailReadingView* view = m_view;
    command->setSuccessCallback(Callback::create(view, [view, onAgreed](Object*) {
        // Set before anything else, so that `onAgreed` and those it calls already see the mail as
        // answered.
        view->mail().deal = 1;
        ChatServiceVantor::postMailDealStatus(view->mail().uid);
        onAgreed(*view);
    }));
    // Somebody else may have settled the matter: the contents tell.
    command->setFailCallback(Callback::create(view, [view](Object*) {
        // A view that is no longer on show is not loaded again.
        if (view->isRunning()) view->getData();
    }));
    sendAndWait(command);
}

void MailAllianceKickCell::setData(const MailInfo* mail) {
    showFitted(m_alliancenameText, mail->allianceName);
    m_allianceLeaderText->setString(mail->leaderName);
    m_allianceNumText->setString(shareText(mail->curMember, mail->maxMember));
    m_powerText->setString(CC_CMDITOA(mail->fightPower));
    m_langText->setString(allianceLanguageText(mail->allianceLang));
    showAllianceFlag(m_flagNode, AllianceInfo::flagPicture(mail->allianceIcon), 140);
}

void MailAllianceKickCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_flagNode, m_alliancenameText, m_allianceLeaderText, m_allianceNumText, m_powerText, m_langText));
}

MailAllianceInviteCell::MailAllianceInviteCell() {
    setLayout("MailAllianceInvite");
    // The card is placed by its lower left corner. It stays a child of the cell for good;
    // `setData` just fills it and shows or hides the node around it.
    m_alliance->setAnchorPoint({});
    m_inviteNode->addChild(m_alliance);
}

void MailAllianceInviteCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_inviteNode, m_sendMailBtn, m_applyNode, m_headIcon, m_playerNameTxt, m_powerValue, m_joinAllianceBtn,
                           m_refuseAllianceBtn));
    layout.handler("onSendMailBtnClick", this, &MailAllianceInviteCell::onSendMailBtnClick);
    layout.handler("onJoinAllianceBtnClick", this, &MailAllianceInviteCell::onJoinAllianceBtnClick);
    layout.handler("onRefuseAllianceBtnClick", this, &MailAllianceInviteCell::onRefuseAllianceBtnClick);
}

void MailAllianceInviteCell::setData(MailReadingView* view) {
    // Must come first: `mail()` and `isInvitation()` read through `m_view`.
    m_view = view;
    m_inviteNode->setVisible(isInvitation());
    m_applyNode->setVisible(!isInvitation());
    if (isInvitation()) m_alliance->setData(&mail());
    else showApplicant();

    setButtonTitle(m_joinAllianceBtn, textFor(isInvitation() ? Text::acceptInvitation : Text::acceptApplication));
    setButtonTitle(m_refuseAllianceBtn, textFor(isInvitation() ? Text::declineInvitation : Text::refuseApplication));
    // An unanswered invitation is open to its reader, whereas an application also needs an officer
    // of the right alliance. A plain member who reads an unanswered application sees none of the
    // three buttons.
    bool isOpen = isUnanswered(mail()) && (isInvitation() || mayAnswerApplication(mail()));
    for (auto& button : {m_joinAllianceBtn, m_refuseAllianceBtn, m_sendMailBtn}) button->setVisible(isOpen);
}

void MailAllianceInviteCell::showApplicant() {
    showFitted(m_playerNameTxt, mail().applicantName);
    m_powerValue->setString(CC_CMDITOA(mail().applicantPower));
    showIcon(m_headIcon, CCCommonUtils::picOrStandard(mail().applicantPic) + "_middle.png", 130);
}

// Accepts an application, or the invitation if the player has no alliance yet. If he has one, a
// warning is all that happens: nothing is sent, and the mail stays unanswered.
void MailAllianceInviteCell::onJoinAllianceBtnClick() {
    if (tellIfInCrossFight()) return;
    if (!isInvitation()) sendAnswer(new AcceptAllianceApplyCommand(mail().applicantId, mail().uid), putAway);
    else if (player().isInAlliance()) CCCommonUtils::flyWarning(textFor(Text::alreadyInAlliance));
    else
        sendAnswer(new AllianceAcceptInviteCommand(mail().uid),
                   [place = Whereabouts()](auto&) { enterAlliance(place.hasGoneOn()); });
}

void MailAllianceInviteCell::onRefuseAllianceBtnClick() {
    if (isInvitation()) sendAnswer(new RefuseInviteCommand(mail().uid), putAway);
    else sendAnswer(new RefuseAllianceApplyCommand(mail().applicantId, mail().uid), putAway);
}

// Writing back is no answer, so the mail remains open for one afterwards.
void MailAllianceInviteCell::onSendMailBtnClick() {
    if (tellIfInCrossFight()) return;
    MailOpening::writeBackTo(mail().oldName, mail().fromUid);
}

// Unlike in the invitation cell, the buttons of a settled mail stay visible but disabled, and a
// label says that the matter is over.
void MailInviteTeleCell::setData(MailReadingView* view) {
    m_view = view;
    bool isOpen = isUnanswered(mail());
    m_acceptBtn->setEnabled(isOpen);
    m_refuseBtn->setEnabled(isOpen);
    m_isOver->setVisible(!isOpen);
}

void MailInviteTeleCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_acceptBtn, m_refuseBtn, m_isOver));
    layout.handler("onAcceptBtnClick", this, &MailInviteTeleCell::onAcceptBtnClick);
    layout.handler("onRefuseBtnClick", this, &MailInviteTeleCell::onRefuseBtnClick);
}

/// Offers the move, which itself answers the mail.
void MailInviteTeleCell::onAcceptBtnClick() {
    if (tellIfInCrossFight()) return;
    ChatServiceVantor::stopReturnToChat();
    CityMoves::offerMoveTo(mail().targetPoint, WorldJump::Invited, mail().uid);
}

void MailInviteTeleCell::onRefuseBtnClick() {
    // The notice is the one thing that sets this apart from passing `putAway` itself.
    sendAnswer(new RefuseTeleportCommand(mail().uid), [](MailReadingView& view) {
        CCCommonUtils::flyWarning(textFor(Text::invitationDeclined));
        putAway(view);
    });
}
