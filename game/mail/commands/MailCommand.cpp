/*
 * Common ground of the mailbox requests: it fills in parameters, takes the mails anew from a reply
 * and undoes an early change when the server refuses. MailThread turns a mail into the parameters
 * that name its conversation or group.
 */
#include "game/mail/commands/MailCommand.h"

#include "game/initdata/InitSteps.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"

using namespace engine;

MailCommand::MailCommand(std::string_view name, RefusalNotice notice) : CommandBase(name) { setRefusalNotice(notice); }

void MailCommand::putFilled(std::string_view key, const std::string& text) {
    if (!text.empty()) putParam(key, text);
}

void MailCommand::reloadMails(const Dictionary* params) {
    auto* mails = params->as<Dictionary>("mailObj");
    // A reply without "mailObj" leaves the mails as they are.
    if (!mails) return;
    CCCommonUtils::initMails(mails);
    // The lists know nothing of what has been asked since: a mail that was read meanwhile would be new again.
    bool isCrossed = transport().countUnderWay() > 1;  // this one still counts
    if (isCrossed) transport().doubtState();
}

void MailCommand::handleRefusal(Dictionary*) {
    if (!m_takeBack) return;
    m_takeBack();
    MailStore::postListsChanged();
}

MailThread MailThread::of(const MailInfo& mail) {
    return {mail.fromUid, MailType::isModerators(mail.type), MailType::isGroup(mail.type) ? mail.type : noGroup, mail.uid};
}

void MailThread::putInto(CommandBase& command) const {
    // A group is named by its type instead of a partner: type 8 sends "type" = 8 and no
    // "fromUser".
    if (groupType == noGroup) command.putParam("fromUser", partnerUid);
    else command.putParam("type", groupType);
    if (isModerators) command.putParam("mod", 1);
}
