/*
 * Shows a mail made of text, with the rows that its type and contents call for: answers to
 * invitations and applications, rewards, buttons and sharing. The base view asks for the head and
 * then the contents, and both are built from mail(). The type decides how the text is read and
 * which answer cell follows it, while the buttons depend on separate conditions, so several can
 * stand below one another. Collecting all rewards and blocking the sender send commands from here.
 */
#include "game/mail/letters/MailReadPopUpView.h"

#include "game/alliance/economy/AllianceScienceView.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/channel/FBUtilies.h"
#include "game/chat/ModerationCommands.h"
#include "game/mail/commands/MailRewardCommands.h"
#include "game/mail/letters/MailAnswerCells.h"
#include "game/mail/News.h"
#include "game/mail/reading/MailMarkup.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// For these two types titleOf() puts a fixed heading over the view, so addHead() shows the mail's
// own title among the rows even when there is a text.
bool isRejection(int type) { return type == MailType::AllianceRemoval || type == MailType::AllianceRefusal; }

std::string titleOf(const MailInfo& mail) {
    switch (mail.type) {
        case MailType::AllianceRemoval: return textFor(Text::allianceRemovalTitle);
        case MailType::AllianceRefusal: return textFor(Text::mailApplicationRefused);
        default: return mail.tabType == MailTab::Personal ? mail.oldName : mail.title;  // who wrote it: a message has no subject
    }
}

// True if this mail still has a reward and at least one other mail of the same type has one too.
// With a single such mail the button for collecting all would do no more than the usual one.
bool hasMoreRewardsLike(const MailInfo& mail) {
    return mail.hasRewardToTake() && MailStore::firstMail([&](const MailInfo& other) {
               return other.type == mail.type && other.uid != mail.uid && other.hasRewardToTake();
           });
}

void onDonateClick() { openFullView(AllianceScienceView::create()); }

void onJoinClick() {
    // Set before the view is created, so that it can already be read while the view is being
    // built.
    state().isJoinAllianceFromMail = true;
    openFullView(JoinAllianceView::create());
}

void onFbLikeClick() {
    if (state().isChinaPlatForm()) return theGame().gotoFaceBookLike();
    state().isLeavingForExternal = true;
    FBUtilies::fbLike();
}

}  // namespace

bool MailReadPopUpView::init(MailInfo* mail) {
    setDeleteSound("cancel");
    // The null check must stand first, as titleOf() reads the mail before initWithMail() sees it.
    return mail && initWithMail(mail, titleOf(*mail));
}

/// Adds the sender, and the title until the mail's text takes its place.
void MailReadPopUpView::addHead(ListRows& rows) {
    rows.add<MailSenderRow>(&mail());
    bool hasText = mail().isReadContent && !mail().showContent.empty();
    // A teleport invitation shows no title, as its words are put together in addTextAndAnswers()
    // from the message and the inviter's name.
    if (mail().type != MailType::TeleportInvitation && (!hasText || isRejection(mail().type)))
        addMailText(rows, plainRuns(mail().title));
}

void MailReadPopUpView::addContents(ListRows& rows) {
    addTextAndAnswers(rows);
    addMailRewards(rows, mail());
    addButtons(rows);
    addShareButton(rows, mail());
}

void MailReadPopUpView::addTextAndAnswers(ListRows& rows) {
    auto& text = mail().showContent;
    // The cells for an invitation, an application and a teleport get this view itself, while the
    // cell for a removal or a refusal gets the mail alone.
    switch (mail().type) {
        case MailType::AllianceInvitation:
        case MailType::AllianceApplication:
            addMailText(rows, plainRuns(text));
            rows.add<MailAllianceInviteCell>(this);
            break;
        case MailType::AllianceRemoval:
        case MailType::AllianceRefusal:
            addMailText(rows, plainRuns(text));
            rows.add<MailAllianceKickCell>(&mail());
            break;
        case MailType::TeleportInvitation:
            addMailText(rows, plainRuns(textFor(mail().inviteMessage, mail().inviterName)));
            rows.add<MailInviteTeleCell>(this);
            break;
        // A mail with a displayKey has its text read by wordedRuns(), one without by markedRuns().
        default: addMailText(rows, mail().displayKey.empty() ? markedRuns(text) : wordedRuns(text));
    }
}

void MailReadPopUpView::addButtons(ListRows& rows) {
    if (hasMoreRewardsLike(mail())) rows.add<MailButtonRow>(textFor(Text::mailCollectAll), [this] { onCollectAllClick(); });
    if (mail().type == MailType::Conversation || mail().type == MailType::Conversation2) {
        // For a blocked sender the row only states the fact: it has no action.
        if (state().chatShieldInfo.isShield(mail().fromUid)) rows.add<MailButtonRow>(textFor(Text::senderIsBlocked), nullptr);
        else rows.add<MailButtonRow>(textFor(Text::blockPlayer), [this] { onBlockClick(); });
    }
    if (mail().like == 1 && !state().isXiaoMiPlatForm()) {
        // The two rows differ in text and picture. The tap is the same, and onFbLikeClick()
        // chooses the page by platform.
        if (state().analyticID == "cn1") rows.add<MailButtonRow>(textFor(Text::mailFollowPage), &onFbLikeClick, "weibo.png");
        else rows.add<MailButtonRow>(textFor(Text::mailLikePage), &onFbLikeClick, "quest_facebook_icon1.png");
    }
    if (mail().donate == 1) rows.add<MailButtonRow>(textFor(Text::mailDonate), &onDonateClick);
    // Recognised by its words: the mail's text has to equal, sign for sign, what textFor() gives
    // for the advice now.
    if (mail().showContent == textFor(Text::adviceToJoinAlliance))
        rows.add<MailButtonRow>(textFor(Text::acceptInvitation), &onJoinClick);
}

// The command carries the type of this mail and no uid, so it is not bound to the mail on show.
// The view is marked as collected when the answer comes, not when the command goes out.
void MailReadPopUpView::onCollectAllClick() {
    auto* command = new MailBatchRewardCommand("", CC_ITOA(mail().type));
    command->waitOver();
    sendAndThen(command, this, [this](Object*) { noteCollected(); });
}

void MailReadPopUpView::onBlockClick() {
    YesNoDialog::show(textFor(Text::askToBlockPlayer, mail().oldName), Callback::create(this, &MailReadPopUpView::blockAction));
}

// Runs after the player has agreed in the dialog. The news goes out before the view leaves, so
// lists of mails can follow the block.
void MailReadPopUpView::blockAction() {
    sendAndWait(new ChatLockCommand(mail().fromUid));
    post(News::mailsChanged);
    playSoundEffect("cancel");
    leave();
}
