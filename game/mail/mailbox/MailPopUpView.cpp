#include "game/mail/mailbox/MailPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/mail/commands/MailRewardCommands.h"
#include "game/mail/MailOpening.h"
#include "game/mail/MailRequests.h"
#include "game/mail/MailTranslation.h"
#include "game/mail/News.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

bool areThereMailsOnServer() {
    for (int tab = MailTab::Personal; tab <= MailTab::Moderator; ++tab)
        if (MailCounters::ofTab(tab).second > 0) return true;
    return false;
}

}  // namespace

bool MailPopUpView::init(int openType) {
    if (!initList(openType)) return false;
    setTitleName(textFor(Text::mailTitle));
    observe(News::mailsChanged, &MailPopUpView::refreshView);
    observe(News::mailDeleted, &MailPopUpView::closeUp);
    mailTranslation().initTranslateMails();
    return true;
}

/// Warns of a mailbox that fills up. The notice lies over it, and the back key takes that away first.
void MailPopUpView::onEnter() {
    MailListView::onEnter();
    MailOpening::showMailWarning();
}

Node* MailPopUpView::getGuideNode() const {
    if (lines().empty()) return nullptr;
    auto monsters = std::ranges::find_if(lines(), [](auto& line) { return line.mail->type == MailType::MonsterFolder; });
    listArea()->setTag(int(monsters - lines().begin()));
    return listArea();
}

int MailPopUpView::totalOnServer() const {
    auto& counts = state().mailCountObj;
    return int(std::min<int64_t>(int64_t(counts.perT) + counts.sysT, INT_MAX));
}

/// An empty mailbox may stand before folders that only the server has.
bool MailPopUpView::hasMore() const { return lines().empty() ? areThereMailsOnServer() : MailListView::hasMore(); }

void MailPopUpView::readAll() { (new MailReadAllCommand)->sendAndRelease(); }

void MailPopUpView::tellOfReward() const { CCCommonUtils::flyText(textFor(Text::mailStillHasReward)); }

void MailPopUpView::refreshView() {
    showUnreadMarks();
    MailListView::refreshView();
    // The tutorial points at a row, which must stay where it is.
    if (!isAwaitingContents() && GuideController::share()->isInTutorial()) stopObserving(News::mailsChanged);
}

void MailPopUpView::closeUp() {
    refreshView();
    fillGap();
}

// Nothing in the game calls these.

void MailPopUpView::onAllReadClick() {
    for (auto& [mail, isFolder] : lines()) {
        if (!mail->isMarked || mail->status != 0) continue;
        MailStore::markRead(*mail);
        MailRequests::readMailFromServer(mail->uid, CC_ITOA(mail->type));
    }
    refreshView();
}
