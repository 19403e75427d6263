#pragma once

#include <functional>
#include <utility>

class MailInfo;

/// Keeps the game state's counts of unread and of all mails true. A plain mail is one of its tab's, and one unread until it is
/// read. A conversation or a group is one while it has entries, and as many unread as they are. No count falls below 0.
namespace MailCounters {

/// Adds to a count, which never leaves its range.
void addTo(int& count, int amount);
/// The counts of a tab: of its unread mails, and of all.
std::pair<int&, int&> ofTab(int tab);
/// Adds to the counts of a mail's tab.
void add(const MailInfo& mail, int unread, int total);
/// Adds all that a mail counts for, or takes it away.
void count(const MailInfo& mail);
void uncount(const MailInfo& mail);
/// Changes a mail, and its tab's counts with it. One that is deleted is only held in case the server refuses that, and counts
/// no more.
void change(MailInfo& mail, const std::function<void()>& edit);

}  // namespace MailCounters
