/*
 * Sends the game's requests about mails, each as a command that is created, sent and released in
 * one go. The answers come later, as news or through a callback, so nothing here waits. `sendMail`
 * alone checks what it is given, and may end without sending.
 */
#include "game/mail/MailRequests.h"

#include "engine/base/Unicode.h"
#include "game/base/LocalController.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/commands/MailSendCommands.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

void MailRequests::readMailFromServer(const std::string& uids, const std::string& types) {
    (new MailReadCommand(uids, types))->sendAndRelease();
}

void MailRequests::notyfyReadMail(const std::string& uid, int type) { (new MailReadStatusCommand(uid, type))->sendAndRelease(); }

void MailRequests::reloadMailMore(int list, int held, int wanted) {
    (new MailReadBatchCommand(list, held, wanted))->sendAndRelease();
}

void MailRequests::requestMoreMail(const std::string& partnerUid, const std::string& uid, int held) {
    (new MailDialogReadBatchCommand(partnerUid, uid, held, MailList::pageSize))->sendAndRelease();
}

Weak<CommandBase> MailRequests::sendMail(const OutgoingMail& mail, Callback* onAnswered) {
    logDebug("sendMail: {} bytes, mailUid:{}, type:{}", mail.contents.size(), mail.mailUid, mail.type);
    // The receiver is checked first, so a mail lacking both is told only of that. Contents of
    // nothing but blanks count as missing; otherwise they go out untrimmed.
    auto* obstacle = mail.toName.empty()              ? Text::mailNeedsReceiver
                     : trimmed(mail.contents).empty() ? Text::mailNeedsWords
                                                      : nullptr;
    if (obstacle) {
        CCCommonUtils::tellInDialog(textFor(obstacle));
        return {};
    }
    playSoundEffect("currency");
    auto* command = new MailSendCommand(mail);
    // Set before sending, so that no answer can come without it.
    command->setCallback(onAnswered);
    // Taken while the command is surely alive: `sendAndRelease` gives up this method's hold on it.
    // The caller can thus watch the command without keeping it.
    Weak<CommandBase> underWay = command;
    command->sendAndRelease();
    return underWay;
}
