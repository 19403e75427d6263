#include "game/mail/MailController.h"

#include "engine/base/Unicode.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/commands/MailSendCommands.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

MailController* MailController::getInstance() { return PlayerObjects::get<MailController>(); }

void MailController::readMailFromServer(const std::string& uids, const std::string& types) {
    (new MailReadCommand(uids, types))->sendAndRelease();
}

void MailController::notyfyReadMail(const std::string& uid, int type) {
    (new MailReadStatusCommand(uid, type))->sendAndRelease();
}

void MailController::reloadMailMore(int list, int held, int wanted) {
    (new MailReadBatchCommand(list, held, wanted))->sendAndRelease();
}

void MailController::requestMoreMail(const std::string& partnerUid, const std::string& uid, int held) {
    (new MailDialogReadBatchCommand(partnerUid, uid, held, MailList::pageSize))->sendAndRelease();
}

Weak<CommandBase> MailController::sendMail(const OutgoingMail& mail, Callback* onAnswered) {
    logDebug("sendMail: {} bytes, mailUid:{}, type:{}", mail.contents.size(), mail.mailUid, mail.type);
    auto* obstacle = mail.toName.empty()              ? Text::mailNeedsReceiver
                     : trimmed(mail.contents).empty() ? Text::mailNeedsWords
                                                      : nullptr;
    if (obstacle) {
        CCCommonUtils::tellInDialog(textFor(obstacle));
        return {};
    }
    playSoundEffect("currency");
    auto* command = new MailSendCommand(mail);
    command->setCallback(onAnswered);
    Weak<CommandBase> underWay = command;
    command->sendAndRelease();
    return underWay;
}

void MailController::showMailWarning() {
    constexpr int many = 300, tooMany = 500;
    int total = state().mailCountObj.total;
    if (total < many || GuideController::share()->isInTutorial() || !warningShown.insert(player().uid).second) return;
    YesNoDialog::showYesDialog(textFor(total >= tooMany ? Text::mailboxIsFull : Text::mailboxIsFillingUp));
}
