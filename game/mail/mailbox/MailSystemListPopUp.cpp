#include "game/mail/mailbox/MailSystemListPopUp.h"

#include "game/base/LocalController.h"
#include "game/mail/News.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailSelection.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool MailSystemListPopUp::init(int folder) {
    if (!initList(folder)) return false;
    if (auto* name = folderNameKey(folder)) setTitleName(textFor(name));
    observe(News::savedMailsChanged, &MailSystemListPopUp::refreshView);
    observe(News::mailDeleted, &MailSystemListPopUp::deleteMailcellByIndex);
    return true;
}

int MailSystemListPopUp::totalOnServer() const { return MailCounters::ofTab(m_folder).second; }

/// Reads all, but for saved mails, which keep their rewards for later. A folder that the game does not hold whole can only be
/// read by its number, saved mails included.
void MailSystemListPopUp::readAll() {
    if (hasMore()) mailSelection().addToOpMails({}, m_folder);
    else
        for (auto& line : lines())
            if (line.mail->save == 0) line.setSelected(true);
    if (!mailSelection().canOp()) return CCCommonUtils::flyWarning(textFor(Text::allMailsAreSaved));
    mailSelection().readAllOpMails();
    mailSelection().clearOpMails();
}

void MailSystemListPopUp::tellOfReward() const { CCCommonUtils::tellInDialog(textFor(Text::mailStillHasReward)); }

/// Closes the gap of a row that was deleted by itself, or leaves the empty folder. Only such a row has an index.
void MailSystemListPopUp::deleteMailcellByIndex(int index) {
    if (index < 0) return;
    refreshView();
    fillGap();
    if (hasMore() || !lines().empty()) return;
    playSoundEffect("cancel");
    leaveView(this);
}
