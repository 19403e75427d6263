/*
 * Keeps the mail records in the state's `mailList`, by key, beside an index of those keys by
 * sender. Data from the server pass through `parseMail`, which makes the record, then
 * `takeEarlier`, which takes out the one it replaces, and then `storeMail`; counting comes last,
 * as it compares the two. Records enter and leave the list through `storeMail` and `takeMail`, so
 * that list and index change together. Storing and taking out tell no listener: callers that
 * change several mails can post once, at the end.
 */
#include "game/mail/store/MailStore.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/News.h"
#include "game/mail/store/MailContents.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailRenewal.h"
#include "game/mail/store/ServiceForms.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"

#include <set>

using namespace engine;

namespace {

auto& stored() { return state().mailList; }

/// The keys of all stored mails, each behind its sender's uid. `storeMail` and `takeMail` keep them.
class MailsBySender : public Object {
public:
    static auto& keys() { return PlayerObjects::get<MailsBySender>()->m_keys; }

private:
    // Pairs sort by sender first, so the mails of one sender lie side by side and `firstMailFrom`
    // can stop at the next sender.
    std::set<std::pair<std::string, std::string>> m_keys;
};

int countMails(const std::function<bool(const MailInfo&)>& fits) {
    return int(std::ranges::count_if(stored(), [&](auto& entry) { return fits(*entry.second); }));
}

int mostMails(int limit) {
    switch (limit) {
        case MailStore::PersonalMails: return state().mailMaxK1;
        case MailStore::OtherMails: return state().mailMaxK2;
        case MailStore::SavedMails: return state().mailMaxK3;
        // With a maximum of 0, `isMailFull` is true for an unknown limit, even when no mail is
        // stored.
        default: return 0;
    }
}

MailInfo* createMail(int type) {
    switch (type) {
        case MailType::ResourceFolder: return MailResourceCellInfo::create();
        case MailType::ResourceHelpFolder: return MailResourceHelpCellInfo::create();
        case MailType::MonsterFolder: return MailMonsterCellInfo::create();
        default: return MailInfo::create();
    }
}

void setStatus(const std::string& uid, int status) {
    // A uid that is no longer stored is passed over. Callbacks rely on this, since the mail may
    // have been taken out before the server answers.
    if (auto* mail = MailStore::findMail(uid)) MailCounters::change(*mail, [&] { mail->status = status; });
}

/// Marks a mail as read once more where fresh data have come meanwhile, from before the server heard of it.
void confirmRead(const std::string& uid) {
    // Looks the mail up anew by its key, since another record may have taken its place while the
    // command was under way.
    auto* mail = MailStore::findMail(uid);
    if (!mail || mail->status != 0) return;
    setStatus(uid, 1);
    MailStore::postListsChanged();
}

/// Takes out what the server's mail replaces: an earlier record, or what was held of its conversation before its page came.
CCSafeObject<MailInfo> takeEarlier(const MailInfo& mail) {
    // A conversation is sought by sender and type because its record may lie under another key
    // than the new mail's. This has to run before `storeMail`, which drops whatever it finds under
    // the same key. The result holds the old record alive for the comparisons that follow.
    auto* known = MailType::isMessage(mail.type) ? MailConversations::findConversation(mail.fromUid, mail.type) : nullptr;
    return MailStore::takeMail(known ? known->key() : mail.key());
}

/// Counts a new mail, once: the server may send it again after a lost connection.
void countNews(const MailInfo& mail, const MailInfo* replaced) {
    // With 2 unread before and 5 now, this adds 3; when the same data come again it adds 0. The
    // last argument is 0 because the mail itself has been counted before.
    if (replaced) MailCounters::add(mail, mail.unreadCount() - replaced->unreadCount(), 0);
    else if (mail.status == 0) MailCounters::add(mail, 1, 1);
}

}  // namespace

MailInfo* MailStore::findMail(const std::string& uid) { return findObjectIn(stored(), uid); }

MailInfo* MailStore::firstMail(const std::function<bool(const MailInfo&)>& fits) {
    for (auto& [uid, mail] : stored())
        if (fits(*mail)) return mail;
    return nullptr;
}

MailInfo* MailStore::firstMailOfType(int type) {
    return firstMail([&](auto& mail) { return mail.type == type; });
}

MailInfo* MailStore::firstMailFrom(const std::string& senderUid, const std::function<bool(const MailInfo&)>& fits) {
    auto& keys = MailsBySender::keys();
    // `fits` must not take mails out: erasing the entry on which the loop stands would invalidate
    // its iterator.
    for (auto entry = keys.lower_bound({senderUid, ""}); entry != keys.end() && entry->first == senderUid; ++entry)
        if (auto* mail = findMail(entry->second); mail && fits(*mail)) return mail;
    return nullptr;
}

MailInfo* MailStore::findToday(const MailInfo& earlier) {
    // A group is known by its type alone and a conversation by sender and type, because their
    // records may have a new key by now. Other mails are found by their own key.
    if (MailType::isGroup(earlier.type)) return firstMailOfType(earlier.type);
    if (MailType::isMessage(earlier.type)) return MailConversations::findConversation(earlier.fromUid, earlier.type);
    return findMail(earlier.key());
}

MailInfo* MailStore::parseMail(const Dictionary* data) {
    auto* mail = createMail(data->integer("type"));
    mail->parse(data);
    return mail;
}

void MailStore::storeMail(MailInfo* mail) {
    CCSafeObject<MailInfo> kept = mail;  // it may be stored already
    // Overwriting the list's entry alone would leave a stale pair in the index if the old record
    // had another `fromUid`.
    takeMail(mail->key());
    MailsBySender::keys().emplace(mail->fromUid, mail->key());
    stored()[mail->key()] = mail;
}

MailInfo& MailStore::keepInUse(MailInfo& mail) {
    // The caller has to go on with the returned record. If there is one of today, the mail passed
    // in is neither stored nor marked.
    if (auto* ofToday = findToday(mail)) return *ofToday;
    mail.isOnLaterPage = true;
    storeMail(&mail);
    return mail;
}

CCSafeObject<MailInfo> MailStore::takeMail(const std::string& uid) {
    auto entry = stored().extract(uid);
    if (!entry) return nullptr;
    // The pair is built from the record's present `fromUid`, so that field must not change while
    // the mail is stored, or the index would keep the old pair.
    MailsBySender::keys().erase({entry.mapped()->fromUid, uid});
    return entry.mapped();
}

void MailStore::removeMails(const std::function<bool(const MailInfo&)>& fits) {
    // The keys are gathered first, since `takeMail` erases from the very map that the loop walks
    // through.
    std::vector<std::string> keys;
    for (auto& [key, mail] : stored())
        if (fits(*mail)) keys.push_back(key);
    std::ranges::for_each(keys, takeMail);
}

void MailStore::addMailToList(const Dictionary* data, bool withContent) {
    auto* mail = parseMail(data);
    auto replaced = takeEarlier(*mail);
    if (replaced) {
        MailRenewal::keepOlderEntries(*mail, *replaced);
        MailRemoval::keepDeleted(*replaced, *mail);
    }
    storeMail(mail);
    mail->isReadContent = withContent;
    auto* detail = data->dictionary("detail");
    if (withContent && !mail->hasEntries()) MailContents::loadContent(*mail, detail, detail->text("contents"));
    // `replaced` is still valid here, though it has left the list, because the safe pointer holds
    // it. Personal mails are not counted at this point.
    if (!withContent && mail->tabType != MailTab::Personal) countNews(*mail, replaced.get());
}

void MailStore::addMail(const Dictionary* data, bool withContent, bool notify) {
    addMailToList(data, withContent);
    if (notify && !withContent) postListsChanged();
}

void MailStore::addMailFromAndroidToList(Dictionary* data, bool withContent) {
    auto* outcome = data->as<Dictionary>("attualContent");
    // Has to come before `parseMail` and before "contents" is read below, as both use the changed
    // dictionary. The caller's own data are altered.
    if (outcome && data->integer("type") == MailType::Battle) data->set("contents", outcome);
    auto* mail = parseMail(data);
    if (mail->type == MailType::Announcement) mail->version = data->text("fromUid");
    storeMail(mail);
    mail->isReadContent = withContent;
    if (withContent && !MailType::isGroup(mail->type))
        MailContents::loadContent(*mail, ServiceForms::detailOf(data), data->text("contents"));
}

void MailStore::markRead(MailInfo& mail) {
    if (mail.status != 0) return;
    // Goes by the key and so reaches the stored record, which may be another object than `mail`.
    // One with entries is left out here, so its counters stay as they are.
    if (!mail.hasEntries()) setStatus(mail.key(), 1);
    mail.status = 1;  // also of one that has entries, or lies aside
    // A group is marked only here; no command goes out for it.
    if (MailType::isGroup(mail.type)) return;

    auto* command = new MailReadStatusCommand(mail.uid, mail.type);
    // This callback holds the record itself, so that its status can be set back even after it has
    // left the list. The one below needs only the key.
    command->setTakeBack([mail = CCSafeObject<MailInfo>(&mail)] {
        setStatus(mail->key(), 0);
        mail->status = 0;  // also while it lies aside, deleted: the server may refuse that, too
    });
    sendAndThen(command, [key = mail.key()](auto*) { confirmRead(key); });
}

bool MailStore::isMailFull(int limit) {
    // The saved mark goes before the tab: a saved personal mail counts towards `SavedMails` and no
    // longer towards `PersonalMails`.
    auto limitOf = [](auto& mail) {
        return mail.save != 0 ? SavedMails : mail.tabType == MailTab::Personal ? PersonalMails : OtherMails;
    };
    // Full means that the maximum is reached: with 50 allowed, 50 mails give true and 49 give
    // false.
    return countMails([&](auto& mail) { return limitOf(mail) == limit; }) >= mostMails(limit);
}

int MailStore::getCountByType(int tab) {
    return countMails(
        [&](auto& mail) { return mail.tabType == tab || (tab == MailTab::System && mail.tabType >= MailTab::Studio); });
}

void MailStore::refillFolder(int tab) {
    // Call this after the mails have been taken out, since it looks at what is still stored.
    bool isEmptied = tab > MailTab::System && getCountByType(tab) == 0;
    if (isEmptied && MailCounters::ofTab(tab).second > 0)
        (new MailReadBatchCommand(MailList::ofTab(tab), 0, MailList::pageSize))->sendAndRelease();
}

void MailStore::postListsChanged() {
    post(News::mailsChanged);
    post(News::savedMailsChanged);
}

void MailStore::postConversationsChanged() {
    post(News::mailsChanged);
    post(News::conversationChanged);
}

// Nothing in the game calls these.

void MailStore::addMails(const Array* mails, bool withContent) {
    for (auto* mail : recordsOf(mails)) addMailToList(mail, withContent);
    postListsChanged();
    post(News::conversationChanged);
}

void MailStore::forgetMails(const std::string& uids) {
    if (uids.empty()) return;
    for (auto& uid : CCCommonUtils::splitString(uids, ","))
        if (auto* mail = findMail(uid); mail && std::exchange(mail->save, 0) == 0) takeMail(uid);
    postListsChanged();
}

int MailStore::getMailTabTypeByInfo(const MailInfo& mail) {
    if (mail.tabType == MailTab::Studio || mail.tabType == MailTab::Notices) return mail.tabType;
    if (mail.type <= MailType::Conversation) return MailTab::Personal;
    return mail.type == MailType::Moderator2 ? MailTab::Reports : MailTab::System;
}

void MailStore::getSortMailByTime(std::vector<std::string>& uids) {
    std::ranges::stable_sort(uids, std::greater(), [](auto& uid) {
        auto* mail = findMail(uid);
        return mail ? mail->createTime : 0;
    });
}
