#include "game/mail/mailbox/MailSystemListPopUp.h"

#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/mail/commands/MailRewardCommands.h"
#include "game/mail/store/MailCounters.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool MailSystemListPopUp::init(int folder) {
    if (!initList(folder)) return false;
    if (auto* name = folderNameKey(folder)) setTitleName(textFor(name));
    observe("mailsaveListChange", &MailSystemListPopUp::refreshView);
    observe("mailListDelete", &MailSystemListPopUp::deleteMailcellByIndex);
    return true;
}

int MailSystemListPopUp::totalOnServer() const { return MailCounters::ofTab(m_folder).second; }

void MailSystemListPopUp::readAll() {
    std::vector<std::string> keys;
    std::vector<int> types;
    for (auto& [mail, isFolder] : lines()) {
        if (mail->save != 0) continue;
        keys.push_back(mail->key());
        types.push_back(mail->type);
    }
    if (keys.empty()) return CCCommonUtils::flyWarning(textFor(Text::allMailsAreSaved));
    (new MailBatchRewardCommand(joined(keys, ","), joined(types, ",")))->sendAndRelease();
}

void MailSystemListPopUp::tellOfReward() const { CCCommonUtils::tellInDialog(textFor(Text::mailStillHasReward)); }

/// Only a row that was deleted by itself has an index.
void MailSystemListPopUp::deleteMailcellByIndex(int index) {
    if (index < 0) return;
    refreshView();
    if (!lines().empty()) return;
    if (hasMore()) sendReloadMoreMail();
    playSoundEffect("cancel");
    leaveView(this);
}
