#include "game/mail/reading/MailReadingView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/mail/commands/MailKeepingCommands.h"
#include "game/mail/commands/MailRewardCommands.h"
#include "game/mail/MailRequests.h"
#include "game/mail/News.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailReward.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

/// Whether somebody waits for the player's answer. He or another officer may have given it elsewhere.
bool isOpenQuestion(const MailInfo& mail) {
    using namespace MailType;
    return isAmong(mail.type, {AllianceInvitation, AllianceApplication, TeleportInvitation}) && isUnanswered(mail);
}

}  // namespace

/// Whether an invitation to move is answered, the server tells in `teleportDeal`; the game notes its own answers in `deal`.
bool isUnanswered(const MailInfo& mail) {
    if (mail.type == MailType::TeleportInvitation) return mail.teleportDeal == 0 && mail.deal != 1;
    return mail.deal == 0;
}

bool MailReadingView::initWithMail(MailInfo* mail, std::string_view title) {
    if (!mail || !setLayout("MailFrame")) return false;
    m_mailInfo = mail;
    if (title.empty()) title = mail->oldName;
    setTitleName(title.empty() ? textFor(Text::mailTitle) : shortened(title, 60));
    m_list = ListView::create(m_listContainer);

    fillBy(&MailReadingView::fill);
    observe(News::mailContentCame, &MailReadingView::onMailNews);
    observe(News::mailRewardAnswered, &MailReadingView::onMailNews);
    observe(News::mailsChanged, &MailReadingView::refresh);
    return true;
}

void MailReadingView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_listContainer, m_addSaveBtn, m_unSaveBtn, m_deleteBtn, m_rewardBtn));
    layout.handler("onAddSaveClick", this, &MailReadingView::onAddSaveClick);
    layout.handler("onRewardClick", this, &MailReadingView::onRewardClick);
    layout.handler("onDeleteClick", this, &MailReadingView::onDeleteClick);
}

/// Forgets that the player was leaving the game: some mails lead to a social network, which may open nothing.
void MailReadingView::onExit() { state().isLeavingForExternal = false; }

void MailReadingView::getData() {
    m_hasAsked = true;
    Waiting waiting(m_listContainer);
    MailRequests::readMailFromServer(mail().uid, CC_ITOA(mail().type));
}

void MailReadingView::collectReward(std::function<void()> onCollected) {
    sendAndWait(new MailGetRewardCommand(mail().uid, mail().type), this, [this, onCollected](Object*) {
        noteCollected();
        if (onCollected) onCollected();
    });
}

void MailReadingView::noteCollected() {
    mail().rewardStatus = 1;  // of a record that is no longer stored, too
    refresh();
}

void MailReadingView::leave() { leaveView(this); }

void MailReadingView::fill() {
    if (isOwn()) MailStore::keepInUse(mail());
    m_hasAsked = false;  // the answer may have been lost with the connection
    if (mail().isReadContent && isOpenQuestion(mail())) getData();
    refresh();
}

void MailReadingView::refresh() {
    if (auto* stored = MailStore::findMail(mail().key()); stored && isOwn()) m_mailInfo = stored;
    if (mail().isReadContent) m_hasAsked = false;
    else if (!m_hasAsked && isRunning()) getData();
    // A page that is being read stays while a record that has been replaced gets its contents again.
    if (mail().isReadContent || m_list->count() == 0) showPage();
    showButtons();
}

MailReadingView::MainAction MailReadingView::mainAction() {
    if (mail().rewardId.empty()) return {};
    if (!mail().hasRewardToTake()) return {textFor(Text::mailRewardCollected), nullptr};
    return {textFor(Text::mailCollectReward), [this] { collectReward(); }};
}

void MailReadingView::onMailNews(const std::string& uid) {
    if (uid == mail().uid) refresh();
}

void MailReadingView::showPage() {
    ListRows rows;
    addHead(rows);
    if (mail().isReadContent) addContents(rows);
    m_list->show(std::move(rows));
}

void MailReadingView::showButtons() {
    bool canBeSaved = isOwn() && !MailType::isOwnMessage(mail().type);
    m_deleteBtn->setVisible(isOwn());
    m_addSaveBtn->setVisible(canBeSaved && mail().save != 0);
    m_unSaveBtn->setVisible(canBeSaved && mail().save == 0);

    auto action = mainAction();
    m_rewardBtn->setVisible(!action.title.empty());
    m_rewardBtn->setEnabled(action.handler != nullptr);
    CCCommonUtils::setButtonTitle(m_rewardBtn, action.title);
}

void MailReadingView::onRewardClick() {
    if (auto action = mainAction(); action.handler) action.handler();
}

void MailReadingView::onAddSaveClick() {
    bool saves = mail().save == 0;
    if (saves && MailStore::isMailFull(MailStore::SavedMails))
        return CCCommonUtils::tellInDialog(textFor(Text::savedMailsAreFull));
    auto* command = saves ? new MailSaveCommand(mail().uid, mail().type) : new MailCancelSaveCommand(mail().uid, mail().type);
    sendAndWait(command, this, [this, saves](Object*) {
        mail().save = saves;
        showButtons();
        MailConversations::tellSaved(saves);
    });
}

void MailReadingView::onDeleteClick() {
    if (MailReward::canCollect(mail())) return CCCommonUtils::flyWarning(textFor(Text::mailStillHasReward));
    if (MailRemoval::tellIfSaved(mail())) return;
    auto* question = MailReward::isForLaterApp(mail()) ? Text::askToGiveUpReward : Text::askToDeleteMails;
    YesNoDialog::showYesDialog(textFor(question), Callback::create(this, &MailReadingView::onOkDeleteMail));
}

void MailReadingView::onOkDeleteMail() {
    m_deleteBtn->setEnabled(false);  // the view slides away: a tap on its way out would delete the mail once more
    // Rewards that are collected together bring the mailbox anew, too.
    MailStore::keepInUse(mail());
    MailRemoval::removeMail(mail().uid, MailRemoval::noRow);
    MailStore::refillFolder(mail().tabType);
    playSoundEffect(m_deleteSound);
    leave();
}
