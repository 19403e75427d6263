/*
 * Keeps the unread and total counts of the mailbox tabs in step with the stored mails. count and
 * uncount put in or take out a whole mail, while change measures a mail before and after an edit
 * and books only the difference. All three go through add, which finds the tab's counts by
 * reference.
 */
#include "game/mail/store/MailCounters.h"

#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"

namespace {

int unreadOf(const MailInfo& mail) { return std::max(mail.unreadCount(), 0); }
// A mail counts as 1 or 0, however many messages it holds; a conversation without any is 0.
int totalOf(const MailInfo& mail) { return !mail.hasEntries() || mail.totalNum > 0 || !mail.dialogs.empty(); }

/// Limits the unread entries to as many as there are: the server has no more.
void limitUnread(MailInfo& mail) {
    // Entries deleted here still count: 3 left and 2 deleted allow 5 unread.
    int onServer = mail.totalNum + int(mail.deletedEntries.size());
    if (mail.type != MailType::ChatRoom) mail.unread = std::min(mail.unread, onServer);
}

}  // namespace

void MailCounters::addTo(int& count, int amount) {
    // Adds in 64 bits, so the sum can't overflow before it is clamped: 1 and -5 give 0.
    count = int(std::clamp<int64_t>(std::max<int64_t>(count, 0) + amount, 0, INT_MAX));
}

std::pair<int&, int&> MailCounters::ofTab(int tab) {
    auto& counts = state().mailCountObj;
    switch (tab) {
        case MailTab::Personal: return {counts.perR, counts.perT};
        case MailTab::Notices: return {counts.saveR, counts.saveT};
        case MailTab::Studio: return {counts.studioR, counts.studioT};
        case MailTab::Reports: return {counts.fightR, counts.fightT};
        case MailTab::Moderator: return {counts.modR, counts.modT};
        default: return {counts.sysR, counts.sysT};
    }
}

void MailCounters::add(const MailInfo& mail, int unread, int total) {
    auto [unreadCount, totalCount] = ofTab(mail.tabType);
    addTo(unreadCount, unread);
    addTo(totalCount, total);
    if (mail.type == MailType::Announcement) addTo(state().mailCountObj.upR, unread);
}

void MailCounters::count(const MailInfo& mail) { add(mail, unreadOf(mail), totalOf(mail)); }
void MailCounters::uncount(const MailInfo& mail) { add(mail, -unreadOf(mail), -totalOf(mail)); }

void MailCounters::change(MailInfo& mail, const std::function<void()>& edit) {
    int unread = unreadOf(mail), total = totalOf(mail);
    edit();
    limitUnread(mail);
    // Only the stored record moves the tab's counts; another copy is just edited.
    if (MailStore::findMail(mail.key()) == &mail) add(mail, unreadOf(mail) - unread, totalOf(mail) - total);
}
