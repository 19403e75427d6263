/*
 * Builds the lines of the mailbox and its folders from the mails in `state().mailList`, and
 * carries out what is selected among them. `linesOfMailbox` and `linesOfFolder` share one order,
 * given by `rankOf`. A line's selection is kept in `mailSelection()`, not in the line, so lines
 * can be rebuilt without losing it. `selectedMails` turns selected lines into single mails, and
 * `deleteSelectedMails` takes these, together with the folders still noted in `mailSelection()`,
 * so the selection must not be cleared between the two.
 */
#include "game/mail/mailbox/MailLines.h"

#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailReward.h"
#include "game/mail/store/MailSelection.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// The greater comes first.
std::pair<bool, int64_t> rankOf(const MailInfo* mail) {
    // Unread goes before newer: an unread mail of time 100 stands above a read one of time 200.
    // Reports count as read here and so go by time alone.
    return {mail->tabType != MailTab::Reports && isUnread(*mail), mail->createTime};
}

void appendSorted(MailLines& lines, std::vector<MailInfo*> listed) {
    std::ranges::stable_sort(listed, std::greater(), rankOf);
    for (auto* mail : listed) lines.push_back({mail});
}

/// Whether the server has more of a selected folder than the game, and all that the game has is selected: what has come since the
/// player chose the folder is not to go.
bool goesAsWhole(int tab, const MailLines& selected) {
    auto held = linesOfFolder(tab);
    auto isSelected = [&](auto& line) { return std::ranges::count(selected, line.mail, &MailLine::mail) > 0; };
    // If the server counts 50 and the game holds 20, all of them selected, the folder goes whole.
    // A 21st that has arrived unselected makes this false, and the 20 are deleted one by one.
    return std::ssize(held) < MailCounters::ofTab(tab).second && std::ranges::all_of(held, isSelected);
}

bool isKept(const MailLine& line) { return line.mail->save != 0 || MailReward::isAwaited(*line.mail); }

/// Deletes whole folders. The server keeps what is saved or holds a reward, which the player is told.
void deleteWhole(const std::vector<int>& folders) {
    Waiting waiting;
    // A folder is marked by its tab without a key, as `MailLine::isSelected` looks it up. The
    // marks are cleared at the end, so none outlasts the deletion.
    for (int tab : folders) mailSelection().addToOpMails({}, tab);
    mailSelection().removeAllOpMails();
    mailSelection().clearOpMails();
}

}  // namespace

bool MailLine::isSelected() const {
    return isFolder ? mailSelection().isInOpMails({}, mail->tabType) : mailSelection().isInOpMails(mail->key());
}

void MailLine::setSelected(bool selected) const {
    auto key = isFolder ? std::string() : mail->key();
    bool isConversation = mail->tabType == MailTab::Personal;
    if (selected) {
        mailSelection().addToOpMails(key, mail->tabType);
        // A conversation is noted by its sender as well as its key, so both must be added and
        // removed together.
        if (isConversation) mailSelection().addFromUidsToOpMail(mail->fromUid);
    } else {
        mailSelection().removeFromOpMails(key, mail->tabType);
        if (isConversation) mailSelection().removeFromUidFromOpMails(mail->fromUid);
    }
}

int MailLine::unreadCount() const {
    // A mail without entries gives 0 even when unread; `isUnread` tells that.
    return isFolder ? MailCounters::ofTab(mail->tabType).first : mail->hasEntries() ? mail->unreadCount() : 0;
}

std::tuple<int, std::string> MailLine::identity() const {
    if (isFolder) return {mail->tabType, ""};
    // A message goes by its sender, so a conversation stays the same line when a newer message
    // comes to represent it. A folder likewise goes by its tab, whichever mail stands first.
    return {mail->tabType, MailType::isMessage(mail->type) ? mail->fromUid : mail->key()};
}

bool isUnread(const MailInfo& mail) { return mail.unreadCount() > 0; }

const char* folderNameKey(int tab) {
    switch (tab) {
        case MailTab::Notices: return Text::mailTabNotices;
        case MailTab::Studio: return Text::mailTabStudio;
        case MailTab::Reports: return Text::battleReports;
        case MailTab::Moderator: return Text::mailTabModerators;
        default: return nullptr;
    }
}

MailLines linesOfMailbox() {
    std::map<int, MailInfo*> firstOfFolder;
    std::vector<MailInfo*> listed;
    for (auto& [key, mail] : state().mailList) {
        if (mail->tabType > MailTab::System) {
            auto*& first = firstOfFolder[mail->tabType];
            // The slot is null when the tab is first met. Of a read mail of time 300 and an unread
            // one of time 200 the unread one represents the folder; among reports the newest does.
            if (!first || rankOf(mail) > rankOf(first)) first = mail;
        } else if (!mail->isEmpty()) {
            listed.push_back(mail);
        }
    }
    MailLines lines;
    // Folders come above the single mails, in the order of their tab numbers, as the map is sorted
    // by them.
    for (auto [tab, first] : firstOfFolder) lines.push_back({first, true});
    appendSorted(lines, std::move(listed));
    return lines;
}

MailLines linesOfFolder(int tab) {
    std::vector<MailInfo*> listed;
    for (auto& [key, mail] : state().mailList)
        if (mail->tabType == tab) listed.push_back(mail);
    MailLines lines;
    appendSorted(lines, std::move(listed));
    return lines;
}

MailLines selectedMails(const MailLines& lines) {
    MailLines selected;
    for (auto& line : lines) {
        if (!line.isSelected()) continue;
        // A folder stands for the mails the game holds of it now, which may be fewer than the
        // server has.
        auto meant = line.isFolder ? linesOfFolder(line.mail->tabType) : MailLines{line};
        selected.insert(selected.end(), meant.begin(), meant.end());
    }
    return selected;
}

// Remembers the unread counts now and returns a function that, called later, finds the mails
// afresh. It drops those that are gone or have gained unread messages: with 2 known, 3 drops the
// mail and 1 keeps it.
std::function<MailLines()> unchangedOf(const MailLines& mails) {
    std::vector<std::pair<MailLine, int>> known;
    for (auto& line : mails) known.emplace_back(line, line.mail->unreadCount());
    return [known] {
        MailLines unchanged;
        for (auto& [line, unread] : known)
            if (auto* mail = MailStore::findToday(*line.mail); mail && mail->unreadCount() <= unread)
                unchanged.push_back({mail, line.isFolder});
        return unchanged;
    };
}

void deleteSelectedMails(MailLines selected) {
    // Copied before `clearOpMails` empties the selection. That in turn must happen before
    // `deleteWhole`, which removes whatever is marked.
    std::vector<int> folders = mailSelection().opMailTypes, longFolders;
    mailSelection().clearOpMails();
    std::ranges::copy_if(folders, std::back_inserter(longFolders), [&](int tab) { return goesAsWhole(tab, selected); });
    // Mails of folders that go whole are taken out, so that they aren't also deleted singly. This
    // has to follow `goesAsWhole`, which needs the full selection.
    std::erase_if(selected, [&](auto& line) { return std::ranges::count(longFolders, line.mail->tabType) > 0; });

    std::vector<std::string> conversations, others;
    for (auto& line : selected) {
        if (isKept(line)) continue;
        // By its uid alone the server can't tell a conversation from its first message.
        if (MailType::isMessage(line.mail->type)) conversations.push_back(line.mail->uid);
        else others.push_back(line.mail->key());
    }
    MailRemoval::removeConversations(conversations);
    MailRemoval::removeMail(joined(others, ","), MailRemoval::noRow);

    for (int tab : folders) MailStore::refillFolder(tab);
    // Speaks for the mails handled singly; those of whole folders are no longer in `selected`.
    if (std::ranges::any_of(selected, isKept)) CCCommonUtils::flyWarning(textFor(Text::savedMailsWereKept));
    deleteWhole(longFolders);
}
