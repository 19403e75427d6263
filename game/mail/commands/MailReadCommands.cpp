/*
 * Asks the server for the contents of mails, for further pages of lists and conversations, and for
 * read marks, then feeds the replies into the mail store. Single contents go through MailContents,
 * list pages through MailStore or MailGroups, and messages either into the conversation or to the
 * Java part. News goes out after the data are in place, so that whoever hears it finds them there.
 */
#include "game/mail/commands/MailReadCommands.h"

#include "game/app/GameController.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/MailService.h"
#include "game/mail/MailTranslation.h"
#include "game/mail/News.h"
#include "game/mail/store/MailContents.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailGroups.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/mail/MailInfo.h"

using namespace engine;
using CCCommonUtils::castDict;

namespace {

/// The channel under which the Java part waits for older messages of a conversation.
constexpr int historyChannel = 3;

void postAdded(size_t count) { post(News::olderMailsCame, IntValue::create(int(count))); }

// The sender's callback runs before the two pieces of news, so the data must already be stored
// when this is called.
void succeed(CommandBase& command, Dictionary* params) {
    command.callSuccess(NetResult::createWithSuccess(params));
    post(News::savedMailsChanged);
    post(News::mailsChanged);
}

/// Messages as the Java part takes them.
Array* entriesOf(const MailInfo& mail, const Array* page) {
    auto* entries = Array::create();
    for (auto* element : recordsOf(page)) {
        // These messages are made for the handover alone and are not added to the mail's own
        // dialogs.
        auto* message = MailDialogInfo::create();
        message->parse(element);
        entries->add(ChatMailInfo::create(&mail, message, false, ServiceChannel::Conversation));
    }
    return entries;
}

}  // namespace

MailReadCommand::MailReadCommand(const std::string& uids, const std::string& types)
    : MailCommand("mail.read", RefusalNotice::Dialog) {
    putParam("uid", uids);
    putParam("type", types);
}

void MailReadCommand::handleSuccess(Dictionary* params) {
    theGame().removeWaitInterface();
    // A shared report is not put into the mailbox, and no news of the mails is posted for it. The
    // wait display has to go first, as it does on failure.
    if (m_isFromChat) return;
    for (auto& entry : *params->array("result")) MailContents::takeReadContent(castDict(entry));
    succeed(*this, params);
}

void MailReadCommand::handleFailure() { theGame().removeWaitInterface(); }

MailReadStatusCommand::MailReadStatusCommand(const std::string& uid, int type)
    : MailCommand("mail.read.status", RefusalNotice::None) {
    putParam("uid", uid);
    putParam("type", type);
}

MailDialogReadCommand::MailDialogReadCommand(const MailThread& thread) : MailCommand("chatMail.read", RefusalNotice::None) {
    thread.putInto(*this);
}

MailReadBatchCommand::MailReadBatchCommand(int list, int held, int wanted)
    : MailCommand("mread.batch", RefusalNotice::None), m_list(list) {
    putParam("num", held);
    putParam("offset", wanted);
    putParam("type", list);
}

void MailReadBatchCommand::handleSuccess(Dictionary* params) {
    int groupType = MailList::groupTypeOf(m_list);
    auto* page = params->array("result");
    for (auto* entry : recordsOf(page)) {
        // An entry of the list's group type is a report inside that group's mail, not a mail of
        // its own. It is added to the first mail of that type, and passed over when there is none.
        if (entry->integer("type") != groupType) MailStore::addMail(entry, true);
        else if (auto* group = MailStore::firstMailOfType(groupType)) MailGroups::addOlderReport(entry, *group);
    }
    // Counts the entries of the page, whether or not each found a place.
    postAdded(page->size());
}

// A failure is told as a page of none, so that the request still gets its answer.
void MailReadBatchCommand::handleFailure() { postAdded(0); }

MailDialogReadBatchCommand::MailDialogReadBatchCommand(const std::string& partnerUid, const std::string& mailUid, int held,
                                                       int wanted)
    : MailCommand("mread.chat", held > 0 ? RefusalNotice::Dialog : RefusalNotice::None),
      m_partnerUid(partnerUid),
      m_mailUid(mailUid),
      m_wanted(wanted) {
    // Settled now because findConversation needs it later, when this uid may no longer lead to a
    // mail. If the uid is unknown already, the conversation counts as a player's.
    auto* mail = MailStore::findMail(mailUid);
    m_isModerators = mail && MailType::isModerators(mail->type);
    if (m_isModerators) putParam("type", moderatorsList);
    putParam("num", held);
    putParam("offset", wanted);
    putParam("fromUser", partnerUid);
}

/// The first message of a conversation gives it another uid, and may have come since.
MailInfo* MailDialogReadBatchCommand::findConversation() const {
    if (auto* mail = MailStore::findMail(m_mailUid)) return mail;
    // The type keeps a moderator's conversation apart from an ordinary one with the same partner.
    return MailConversations::findConversation(m_partnerUid, m_isModerators ? MailType::Moderator : MailType::Player);
}

void MailDialogReadBatchCommand::handleSuccess(Dictionary* params) {
    auto* mail = findConversation();
    // With no conversation to put the messages in, the page is dropped and reported as none.
    if (!mail) return postAdded(0);
    auto* page = params->array("result");
    bool isForService = MailService::showsConversations();
    // The messages go into the game's own conversation only when the service doesn't show
    // conversations; otherwise they are handed over below.
    if (!isForService) MailConversations::addOlderPage(*mail, page, m_wanted);
    // A page below the full size is the last one, while a full page leaves open whether more
    // follow. A reply that lacks "result" is not taken for a short page.
    if (params->has("result") && page->size() < MailList::pageSize)
        ChatServiceVantor::postChannelNoMoreData(historyChannel, true);
    // Nothing is left to hand over, so an empty page ends here with a count of 0, and mailsChanged
    // is not posted.
    if (page->empty()) {
        ChatServiceVantor::postNoMoreMessage(historyChannel);
        return postAdded(0);
    }

    // When the game has stored the page itself, the list stays empty, but the native side is still
    // notified with it.
    auto* entries = isForService ? entriesOf(*mail, page) : Array::create();
    if (ChatServiceVantor::enableNativeMail) mailService().notifyMailMsgToAndroid(entries, mail->fromUid, mail->oldName);
    else postAdded(page->size());
    // Held back while the chat is showing.
    if (!ChatServiceVantor::isChatShowing) post(News::mailsChanged);
}

void MailDialogReadBatchCommand::handleFailure() { postAdded(0); }

MailFightReportCommand::MailFightReportCommand(const std::string& reportUid)
    : MailCommand("fight.report", RefusalNotice::Dialog) {
    putParam("reportUid", reportUid);
}

// Nothing in the game calls these.

MailDialogTranslateCommand::MailDialogTranslateCommand(const std::string& messageUids, const std::string& mailUids)
    : MailCommand("mail.translate", RefusalNotice::None), m_mailUids(mailUids) {
    putParam("uids", messageUids);
}

void MailDialogTranslateCommand::handleSuccess(Dictionary* params) {
    // The reply is matched only against the mails named in the request, and the texts are written
    // before the sender hears of success.
    MailTranslation::backInitTranslateMails(params->array("result"), m_mailUids);
    succeed(*this, params);
}
