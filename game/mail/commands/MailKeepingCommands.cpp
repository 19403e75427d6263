/*
 * Builds the requests that save, release and delete mails, and follows up their replies. A saved
 * mark changes in the game before the request goes out and is turned back on refusal, while the
 * delete commands make no such early change here. Some successes are passed on to the chat service
 * as well.
 */
#include "game/mail/commands/MailKeepingCommands.h"

#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/MailService.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"

using namespace engine;

namespace {

void markSaved(const std::string& uid, bool isSaved) {
    if (auto* mail = MailStore::findMail(uid)) mail->save = isSaved;
}

}  // namespace

MailMarkCommand::MailMarkCommand(std::string_view name, const std::string& uid, bool saves)
    : MailCommand(name, RefusalNotice::Dialog), m_uid(uid), m_saves(saves) {
    // Holds copies of the uid and the flag, not the command, and looks the mail up again when it
    // runs, so a mail that has gone is skipped. If saving set the mark to true, a refusal sets it
    // to false.
    setTakeBack([uid, saves] { markSaved(uid, !saves); });
}

void MailMarkCommand::send() {
    markSaved(m_uid, m_saves);
    MailCommand::send();
}

MailSaveCommand::MailSaveCommand(std::string_view name, const std::string& uid, int type, bool saves)
    : MailMarkCommand(name, uid, saves), m_type(type) {
    putParam("uid", uid);
    putParam("type", type);
}

void MailSaveCommand::handleSuccess(Dictionary*) { ChatServiceVantor::setMailSave(m_uid, m_type, m_saves); }

MailDialogSaveCommand::MailDialogSaveCommand(const MailInfo& mail, bool saves)
    : MailMarkCommand("chatMail.save", mail.key(), saves) {
    // The server gets the thread's parameters, while the base class finds the mail in the game by
    // its key.
    MailThread::of(mail).putInto(*this);
    putParam("flag", int(saves));
}

MailDeleteCommand::MailDeleteCommand(const std::string& uids, int num) : MailCommand("mail.delete", RefusalNotice::Banner) {
    putParam("uids", uids);
    putParam("num", num);
}

MailDialogDeleteCommand::MailDialogDeleteCommand(const MailThread& thread)
    : MailCommand("chatMail.delete", RefusalNotice::Banner), m_thread(thread) {
    thread.putInto(*this);
}

void MailDialogDeleteCommand::handleSuccess(Dictionary*) {
    // Only a group is reported, and only with the new mail list; a player's conversation is not.
    if (mailService().getIsNewMailListEnable() && m_thread.groupType != MailThread::noGroup)
        ChatServiceVantor::deleteMail(m_thread.mailUid, ServiceChannel::SystemMail, m_thread.groupType);
}

MailBatchCommand::MailBatchCommand(std::string_view name, const std::string& uids, const std::string& types)
    : MailCommand(name, RefusalNotice::Dialog), m_marked(mailSelection()) {
    putFilled("uids", uids);
    putFilled("types", types);
}

void MailBatchDelCommand::handleSuccess(Dictionary* params) {
    // The mailbox is renewed first, then the selection kept since the request was made is wound up
    // with the server's "RetObj".
    reloadMails(params);
    if (!mailService().getIsNewMailListEnable()) m_marked.endRemoveAllOpMails(params->dictionary("RetObj"));
}
