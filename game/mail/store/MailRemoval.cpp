#include "game/mail/store/MailRemoval.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/chat/KeptWords.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/commands/MailKeepingCommands.h"
#include "game/mail/MailRequests.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/hints/Hints.h"

using namespace engine;
using CCCommonUtils::splitString;

namespace {

using Mails = std::vector<CCSafeObject<MailInfo>>;

CCSafeObject<MailInfo> takeCounted(const std::string& uid) {
    auto mail = MailStore::takeMail(uid);
    if (mail) MailCounters::uncount(*mail);
    return mail;
}

/// Lets a mail go for good. With a conversation go the words that were begun there, and a room comes back only when somebody
/// speaks in it.
void letGo(const MailInfo& mail) {
    if (mail.type == MailType::ChatRoom) ChatRooms::noteRemoval(mail);
    else if (MailType::isMessage(mail.type)) keptWords().forget(WordsBox::ofMail(mail));
}

/// Takes what the Java part has deleted, which it counts itself.
CCSafeObject<MailInfo> takeUncounted(const std::string& uid) {
    auto mail = MailStore::takeMail(uid);
    if (mail) letGo(*mail);
    else chatRooms().noteRemovalOfUnheld(uid);
    return mail;
}

/// Restores what was removed. Where a mail with entries has a successor, the server holds both as one.
void restore(const Mails& removed) {
    for (auto& mail : removed) {
        if (MailStore::findToday(*mail)) {
            if (mail->hasEntries()) transport().doubtState();
            continue;
        }
        MailStore::storeMail(mail);
        MailCounters::count(*mail);
    }
}

/// Removes what has taken the place of removed mails: the server deletes what it has by then, so also what has come since the
/// request. A letter that is only begun stays.
void removeSuccessors(const Mails& removed) {
    bool hasRemoved = false;
    for (auto& mail : removed) {
        auto* successor = MailStore::findToday(*mail);
        bool isOnlyBegun = successor && successor->hasEntries() && successor->totalNum == 0;
        if (isOnlyBegun) continue;
        letGo(*mail);
        if (!successor) continue;
        takeCounted(successor->key());
        hasRemoved = true;
    }
    if (hasRemoved) MailStore::postListsChanged();
}

void sendRemoval(MailCommand* command, const Mails& removed) {
    command->setTakeBack([removed] { restore(removed); });
    sendAndThen(command, [removed](auto*) { removeSuccessors(removed); });
}

/// False when there is none under this uid.
bool removeConversation(const std::string& uid) {
    auto mail = takeCounted(uid);
    if (!mail) return false;
    sendRemoval(new MailDialogDeleteCommand(MailThread::of(*mail)), {mail});
    if (mail->tabType == MailTab::Personal && ChatServiceVantor::enableNativeMail)
        ChatServiceVantor::deleteUserMail(mail->fromUid);
    return true;
}

/// Takes a message or a report away until the server has answered.
template <class Entry>
void takeEntry(MailInfo& mail, std::vector<CCSafeObject<Entry>>& entries, const std::string& uid) {
    bool isHeld = std::erase_if(entries, [&](auto& entry) { return entry->uid == uid; }) > 0;
    mail.deletedEntries.insert(uid);
    if (!isHeld) return;
    mail.showNewestReport();
    mail.totalNum = std::max(mail.totalNum, 1) - 1;
}

/// The record that the mailbox has put in a mail's place since; null for none.
MailInfo* successorOf(const MailInfo& mail) {
    auto* ofToday = MailStore::findToday(mail);
    return ofToday == &mail ? nullptr : ofToday;
}

/// Asks for the older messages or reports when the last that the game held has gone: the mailbox shows no mail without any.
void refill(const MailInfo& mail) {
    auto* held = MailStore::findToday(mail);
    if (!held || !held->isEmpty() || held->totalNum <= 0 || !held->deletedEntries.empty()) return;
    if (MailType::isMessage(held->type)) MailRequests::requestMoreMail(held->fromUid, held->key(), 0);
    else if (held->type == MailType::ResourceFolder) MailRequests::reloadMailMore(MailList::Gathering, 0);
}

/// Ends the deletion of a message or a report, also a refused one: from now on the mailbox shows what the server has of it.
void endDeletion(MailInfo& mail, const std::string& uid) {
    for (auto* record : {successorOf(mail), &mail}) {
        if (!record) continue;
        MailCounters::change(*record, [&] { record->deletedEntries.erase(uid); });
        MailConversations::forgetIfEmptied(*record);
    }
    refill(mail);
}

/// Deletes a message or a report. A mail without any stays in the store, but counts no more.
template <class Entry>
void removeEntry(MailInfo& mail, std::vector<CCSafeObject<Entry>>& entries, const std::string& uid) {
    auto found = std::ranges::find_if(entries, [&](auto& entry) { return entry->uid == uid; });
    if (found == entries.end()) return;  // asked again, the server would take the whole mail of that uid

    CCSafeObject<MailInfo> kept = &mail;
    auto* command = new MailDeleteCommand(uid, 1);
    command->setTakeBack([=, &entries, entry = *found, place = found - entries.begin(), left = entries.size() - 1] {
        // The server knows its place among what has come since.
        if (successorOf(*kept) || entries.size() != left) transport().doubtState();
        MailCounters::change(*kept, [&] {
            kept->deletedEntries.erase(uid);
            entries.insert(entries.begin() + std::min(place, std::ssize(entries)), entry);
            kept->showNewestReport();
            ++kept->totalNum;
        });
        post(News::mailDeleted);
    });
    MailCounters::change(mail, [&] { takeEntry(mail, entries, uid); });
    command->setCallback(Callback::create(nullptr, [=](Object*) { endDeletion(*kept, uid); }));
    command->sendAndRelease();
    post(News::mailDeleted);
}

MailRemoval::Kept reasonToKeep(const MailInfo& mail) {
    return mail.save != 0 ? MailRemoval::KeptAsSaved : mail.hasRewardToTake() ? MailRemoval::KeptForReward : MailRemoval::NotKept;
}

}  // namespace

void MailRemoval::deleteMail(const MailInfo& mail, int index) {
    if (mail.type == MailType::ChatRoom) ChatRooms::removeChatRoomDialog(mail.chatRoomId, index);
    else if (MailType::isGroup(mail.type)) removeResourceMail(mail.uid, index);
    else if (MailType::isMessage(mail.type)) removeDialogMail(mail.uid, index);
    else removeMail(mail.uid, index);
}

void MailRemoval::removeMail(const std::string& uids, int index) {
    if (uids.empty()) return;
    Mails removed;
    std::vector<std::string> known;
    int heldBefore = 0;
    for (auto& uid : splitString(uids, ",")) {
        auto* mail = MailStore::findMail(uid);
        if (!mail) continue;
        if (removed.empty()) heldBefore = MailStore::getCountByType(mail->tabType);
        removed.push_back(takeCounted(uid));
        known.push_back(uid);
        if (mail->type == MailType::ChatRoom) {
            ChatRooms::noteRemoval(*mail);
            ChatServiceVantor::deleteChatRoom(mail->chatRoomId);
        } else if (mail->tabType != MailTab::Personal) {
            ChatServiceVantor::deleteMail(uid, ServiceChannel::SystemMail, mail->type);
        }
    }
    if (!known.empty()) sendRemoval(new MailDeleteCommand(joined(known, ","), heldBefore), removed);
    post(News::mailDeleted, IntValue::create(index));
}

void MailRemoval::removeDialogMail(const std::string& uid, int index) {
    if (removeConversation(uid)) post(News::mailDeleted, IntValue::create(index));
}

void MailRemoval::removeConversations(const std::vector<std::string>& uids) {
    std::ranges::for_each(uids, removeConversation);
    if (!uids.empty()) post(News::mailDeleted, IntValue::create(noRow));
}

void MailRemoval::removeResourceMail(const std::string& uid, int index) {
    auto mail = MailStore::takeMail(uid);
    if (!mail) return;
    if (MailType::isGroup(mail->type)) {
        MailCounters::uncount(*mail);
        sendRemoval(new MailDialogDeleteCommand(MailThread::of(*mail)), {mail});
    }
    post(News::mailDeleted, IntValue::create(index));
}

void MailRemoval::removeOneMailResource(const std::string& groupUid, const std::string& reportUid) {
    if (auto* group = dynamic_cast<MailResourceCellInfo*>(MailStore::findMail(groupUid)))
        removeEntry(*group, group->folderList, reportUid);
}

void MailRemoval::removeMailDialog(const std::string& uid, const std::string& messageUid) {
    if (auto* mail = MailStore::findMail(uid)) removeEntry(*mail, mail->dialogs, messageUid);
}

void MailRemoval::keepDeleted(const MailInfo& earlier, MailInfo& mail) {
    if (&earlier == &mail) return;
    auto* gathering = dynamic_cast<MailResourceCellInfo*>(&mail);
    MailCounters::change(mail, [&] {
        for (auto& uid : earlier.deletedEntries) {
            if (gathering) takeEntry(mail, gathering->folderList, uid);
            else takeEntry(mail, mail.dialogs, uid);
        }
    });
}

bool MailRemoval::tellIfSaved(const MailInfo& mail) {
    if (mail.save != 0) CCCommonUtils::flyWarning(textFor(Text::mailIsSaved));
    return mail.save != 0;
}

void MailRemoval::removeMailFromServer(const std::string& uids, int num) { (new MailDeleteCommand(uids, num))->sendAndRelease(); }

MailRemoval::Kept MailRemoval::updateMailCount(const std::string& uid) {
    auto* mail = MailStore::findMail(uid);
    auto kept = mail ? reasonToKeep(*mail) : NotKept;
    if (mail && kept == NotKept) letGo(*takeCounted(uid));
    return kept;
}

MailRemoval::Kept MailRemoval::updateMailCountByType(int tab) {
    auto kept = NotKept;
    if (tab <= MailTab::System) return kept;
    MailStore::removeMails([&](auto& mail) {
        if (mail.tabType != tab) return false;
        kept = std::max(kept, mail.hasRewardToTake() ? KeptForReward : reasonToKeep(mail));
        return reasonToKeep(mail) == NotKept;
    });
    return kept;
}

void MailRemoval::deleteMailFromAndroid(int channel, int type, const std::string& uid, const std::string& partnerUid) {
    constexpr int conversations = 0;
    if (channel < 0 || uid.empty()) return;
    auto mail = takeUncounted(uid);
    bool listsHelpSingly = type == MailType::ResourceHelpFolder && mailService().getIsNewMailUIEnable();
    if (channel == conversations && type != MailType::ChatRoom) {
        bool isModerators = mail && MailType::isModerators(mail->type);
        (new MailDialogDeleteCommand({.partnerUid = partnerUid, .isModerators = isModerators, .mailUid = uid}))->sendAndRelease();
    } else if (MailType::isGroup(type) && !listsHelpSingly) {
        (new MailDialogDeleteCommand({.groupType = type, .mailUid = uid}))->sendAndRelease();
    } else {
        removeMailFromServer(uid, 1);
    }
}

void MailRemoval::deleteMailBySelectFromAndroid(const std::string& uids, const std::string& types) {
    (new MailBatchDelCommand(uids, types))->sendAndRelease();
    for (auto& uid : splitString(uids, ",")) takeUncounted(uid);
}

// Nothing in the game calls these.

void MailRemoval::removeAllMailFromServer() { (new MailDeleteAllCommand)->sendAndRelease(); }
