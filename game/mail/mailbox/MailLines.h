#pragma once

#include "game/models/mail/MailInfo.h"

#include <functional>
#include <tuple>
#include <vector>

/// What one row of a list of mails stands for: a mail, or the whole folder in which that lies.
struct MailLine {
    // For deleting many at once
    bool isSelected() const;
    void setSelected(bool selected) const;
    /// What the row's badge counts: of a folder, a conversation or a group.
    int unreadCount() const;
    /// A folder or conversation stays the same whichever mail is its newest.
    std::tuple<int, std::string> identity() const;

    CCSafeObject<MailInfo> mail;
    bool isFolder = false;
};
using MailLines = std::vector<MailLine>;

bool isUnread(const MailInfo& mail);
/// The key of a folder's name; null for the tabs whose mails stand in the mailbox itself.
const char* folderNameKey(int tab);

/// The folders, then unread mails, then read ones; each newest first.
MailLines linesOfMailbox();
/// The lines of a folder in the order of the mailbox, but for reports only their time counts.
MailLines linesOfFolder(int tab);

/// The selected mails among some lines, and all that selected folders hold.
MailLines selectedMails(const MailLines& lines);
/// Tells which of some mails are still as they are now. One that further letters or reports have joined is not.
std::function<MailLines()> unchangedOf(const MailLines& mails);
/// Deletes the selected mails, but for those that are saved or hold a reward, and ends the selection.
void deleteSelectedMails(MailLines selected);
