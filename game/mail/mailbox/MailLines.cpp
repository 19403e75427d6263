#include "game/mail/mailbox/MailLines.h"

#include "game/chat/rooms/ChatRooms.h"
#include "game/mail/MailController.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailRemoval.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"

#include <fmt/ranges.h>

using namespace engine;

namespace {

/// A conversation or a group is not listed while it is empty.
bool hasSomethingToShow(const MailInfo& mail) {
    if (mail.tabType == MailTab::Personal) return !mail.dialogs.empty();
    if (auto* group = dynamic_cast<const MailResourceCellInfo*>(&mail)) return !group->folderList.empty();
    if (auto* group = dynamic_cast<const MailMonsterCellInfo*>(&mail)) return !group->folderList.empty();
    if (auto* group = dynamic_cast<const MailResourceHelpCellInfo*>(&mail)) return !group->folderList.empty();
    return true;
}

/// The greater comes first.
std::pair<bool, int64_t> rankOf(const MailInfo* mail) {
    return {mail->tabType != MailTab::Reports && isUnread(*mail), mail->createTime};
}

void appendSorted(MailLines& lines, std::vector<MailInfo*> listed) {
    std::ranges::stable_sort(listed, std::greater(), rankOf);
    for (auto* mail : listed) lines.push_back({mail});
}

}  // namespace

bool MailLine::isSelected() const { return isFolder ? mails().isInOpMails({}, mail->tabType) : mails().isInOpMails(mail->key()); }

void MailLine::setSelected(bool selected) const {
    auto key = isFolder ? std::string() : mail->key();
    selected ? mails().addToOpMails(key, mail->tabType) : mails().removeFromOpMails(key, mail->tabType);
    if (mail->tabType != MailTab::Personal) return;
    selected ? mails().addFromUidsToOpMail(mail->fromUid) : mails().removeFromUidFromOpMails(mail->fromUid);
}

int MailLine::unreadCount() const {
    return isFolder ? MailCounters::ofTab(mail->tabType).first : mail->hasEntries() ? mail->unread : 0;
}

bool isUnread(const MailInfo& mail) { return mail.hasEntries() ? mail.unread > 0 : mail.status == 0; }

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
            if (!first || rankOf(mail) > rankOf(first)) first = mail;
        } else if (hasSomethingToShow(*mail)) {
            listed.push_back(mail);
        }
    }
    MailLines lines;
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

bool deleteSelectedMails(const MailLines& lines) {
    MailLines doomed;
    for (auto& line : lines) {
        if (!line.isSelected()) continue;
        auto meant = line.isFolder ? linesOfFolder(line.mail->tabType) : MailLines{line};
        doomed.insert(doomed.end(), meant.begin(), meant.end());
    }
    if (std::ranges::any_of(doomed, [](auto& line) { return line.mail->hasRewardToTake(); })) return false;

    auto folders = mails().opMailTypes;
    mails().clearOpMails();
    std::vector<std::string> keys;
    for (auto& [mail, isFolder] : doomed) {
        if (mail->save != 0) continue;
        // By its uid alone the server can't tell a conversation from its first message.
        if (MailType::isMessage(mail->type)) MailRemoval::removeDialogMail(mail->uid, -1);
        else keys.push_back(mail->key());
    }
    MailRemoval::removeMail(fmt::to_string(fmt::join(keys, ",")), -1);

    for (int tab : folders) refillFolder(tab);
    return true;
}

void refillFolder(int tab) {
    bool isEmptied = tab > MailTab::System && linesOfFolder(tab).empty();
    if (isEmptied && MailCounters::ofTab(tab).second > 0) mails().reloadMailMore(MailList::ofTab(tab), 0);
}

void deleteMail(const MailInfo& mail, int index) {
    if (mail.type == MailType::ChatRoom) ChatRooms::removeChatRoomDialog(mail.chatRoomId, index);
    else if (MailType::isGroup(mail.type)) MailRemoval::removeResourceMail(mail.uid, index);
    else if (MailType::isMessage(mail.type)) MailRemoval::removeDialogMail(mail.uid, index);
    else MailRemoval::removeMail(mail.uid, index);
}
