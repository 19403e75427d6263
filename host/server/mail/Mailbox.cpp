/*
 * Keeps mails as records in a lord's "mails" array and pushes the player's own to the game.
 * `sendMail` hands a record to `Mailbox::keep`, which stamps it and, by its "type", either adds it
 * as a mail of its own or joins it to a conversation or a group through `addEntry`. What goes out
 * is built anew from the kept records. A `Mailbox` holds only references to the server and to that
 * array, so one made for a single call still changes what is kept.
 */
#include "host/server/mail/Mailbox.h"

#include "game/base/text/Strings.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Abroad.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

int typeOf(const Dictionary& mail) { return mail.integer("type"); }

/// Where a mail keeps its messages or reports; null for a plain one.
const char* entriesKey(const Dictionary& mail) {
    if (MailType::isMessage(typeOf(mail))) return "chats";
    return MailType::isGroup(typeOf(mail)) ? MailType::reportsKey(typeOf(mail)) : nullptr;
}

// Sums of this count unread messages and reports, not mails: a conversation with 5 unread ones
// yields 5, a plain mail 1 while its "status" is 0.
int unreadOf(const Dictionary& mail) { return entriesKey(mail) ? mail.integer("unread") : mail.integer("status") == 0; }

/// What is pushed of an entry that has joined a mail.
Dictionary* newsOfEntry(const Dictionary& mail, const Dictionary& entry) {
    auto* news = copyOf(entry);
    if (MailType::isGroup(typeOf(mail))) {
        news = copyOf(mail, {"uid", "type", "title", "createTime", "status"});
        news->set(entriesKey(mail), listOf({copyOf(entry)}));
    }
    news->set("unread", mail.integer("unread"));
    news->set("totalNum", int(mail.array(entriesKey(mail))->size()));
    return news;
}

void markAsFromAbroad(Dictionary& mail) {
    mail.set("ckf", 1);
    // `detailOf` takes little from the mail itself but all of "detail", so without this the
    // reading view would lack the mark.
    if (mail.has("detail")) recordAt(mail, "detail").set("ckf", 1);
}

}  // namespace

std::string sendMail(PracticeServer& server, Dictionary* mail) {
    if (isAbroad(server)) markAsFromAbroad(*mail);
    // `kept` is the mail itself, or the conversation or group that it joined; then the push takes
    // the counts from `kept` and the new entry from `mail`.
    auto& kept = Mailbox(server).keep(*mail);
    auto* news = entriesKey(kept) ? newsOfEntry(kept, *mail) : Mailbox::lineOf(kept);
    // `lineOf` drops "detail", so a battle's push gets it back here.
    if (typeOf(kept) == MailType::Battle && kept.has("detail")) news->set("fightContents", Mailbox::detailOf(kept));
    server.push("push.mail", news);
    return mail->text("uid");
}

std::string sendMailTo(PracticeServer& server, const std::string& uid, Dictionary* mail) {
    if (uid == server.uid()) return sendMail(server, mail);
    if (auto* player = playerRecordOf(server, uid)) Mailbox(server, *player).keep(*mail);
    return mail->text("uid");
}

void deliverTo(PracticeServer& server, const std::string& uid, int type, const Dictionary& message) {
    auto* reader = uid == server.uid() ? nullptr : playerRecordOf(server, uid);
    // Nobody writes to himself. The shield is the reader's: an entry with the player's uid as
    // "other" ends the delivery without a word.
    if (!reader || findRecord(*reader->array("chatShield"), "other", server.uid())) return;
    auto* mail = asSender(server, ownLord(server));
    // Nothing else in `message`, such as a "type" or a "rewardId", reaches the reader.
    update(*mail, *copyOf(message, {"title", "contents"}));
    mail->set("type", type);
    sendMailTo(server, uid, mail);
}

Dictionary* noticeOf(const std::string& title, const std::string& contents, const std::string& rewards) {
    auto* notice = recordOf({{"type", +MailType::KeyedNotice}, {"title", title}, {"contents", contents}});
    if (!rewards.empty()) notice->set("rewardId", rewards);
    return notice;
}

Dictionary* asSender(PracticeServer& server, const Lord& lord) {
    return recordOf({{"fromUid", lord.uid},
                     {"fromName", lord.name},
                     {"pic", lord.pic},
                     {"picVer", lord.picVer},
                     {"alliance", tagOf(server, lord.allianceId)}});
}

void addChannelSource(PracticeServer& server, ChannelSource source) {
    server.part<ChannelSources>().push_back(std::move(source));
}

Mailbox::Mailbox(PracticeServer& server) : Mailbox(server, *server.player()) {}
Mailbox::Mailbox(PracticeServer& server, Dictionary& player) : m_server(server), m_mails(listAt(player, "mails")) {}

std::vector<Mailbox::Mail> Mailbox::all() const {
    auto mails = recordsIn(m_mails);
    std::ranges::reverse(mails);  // of two in the same moment, the later one is newer
    // `true` comes before `false` under `std::greater`, so mails with entries lead. The sort must
    // be stable, or the order that the reversal has given to equal times would be lost.
    std::ranges::stable_sort(mails, std::greater(),
                             [](auto& mail) { return std::pair(entriesKey(*mail) != nullptr, mail->integer64("createTime")); });
    return mails;
}

std::vector<Mailbox::Mail> Mailbox::inList(int list) const {
    auto mails = all();
    std::erase_if(mails, [&](auto& mail) {
        return list == MailList::Mailbox ? tabOf(*mail) > MailTab::System : MailList::ofTab(tabOf(*mail)) != list;
    });
    return mails;
}

std::vector<Mailbox::Mail> Mailbox::selectedBy(const Dictionary& request) const {
    std::set<const Dictionary*> named;
    for (auto& uid : CCCommonUtils::splitString(request.text("uids"), ",")) named.insert(find(uid));
    auto types = CCCommonUtils::splitString(request.text("types"), ",");
    auto mails = all();
    std::erase_if(mails, [&](auto& mail) {
        int tab = tabOf(*mail);
        // A type is one less than its tab: "3" chooses tab 4. Personal and system mails go only by
        // uid, whatever "types" says.
        return !named.contains(mail.get()) && (tab <= MailTab::System || std::ranges::count(types, std::to_string(tab - 1)) == 0);
    });
    return mails;
}

Dictionary* Mailbox::find(const std::string& uid) const {
    auto* mail = findRecord(m_mails, "uid", uid);
    return mail ? mail : conversationWith(uid, false);
}

Dictionary* Mailbox::group(int type) const { return MailType::isGroup(type) ? findRecord(m_mails, "type", type) : nullptr; }

Dictionary* Mailbox::conversationWith(const std::string& partnerUid, bool isModerators) const {
    return findRecord(m_mails, [&](const Dictionary& mail) {
        int type = typeOf(mail);
        return MailType::isMessage(type) && MailType::isModerators(type) == isModerators && mail.text("fromUid") == partnerUid;
    });
}

Dictionary& Mailbox::keep(Dictionary& mail) {
    int type = typeOf(mail);
    // The stamps come first, because `addEntry` copies them into a new conversation and goes by
    // "status" when it counts.
    mail.set("uid", m_server.newId("mail"));
    if (!mail.has("createTime")) mail.set("createTime", ServerTime::now());
    // An own message starts as read, so that `addEntry` does not count it as unread.
    mail.set("status", int(MailType::isOwnMessage(type)));
    if (MailType::isGroup(type)) return addEntry(group(type), mail);
    if (MailType::isMessage(type)) return addEntry(conversationWith(mail.text("fromUid"), MailType::isModerators(type)), mail);
    m_mails.add(&mail);
    return mail;
}

/// A conversation is known by the uid of its first message, a group by one of its own.
Dictionary& Mailbox::addEntry(Dictionary* mail, Dictionary& entry) {
    bool isReport = MailType::isGroup(typeOf(entry));
    if (!mail) {
        // A copy, because `entry` itself goes into the list below and would otherwise contain
        // itself.
        mail = isReport ? copyOf(entry, {"title"}) : copyOf(entry);
        if (isReport) mail->set("uid", m_server.newId("mail"));
        m_mails.add(mail);
    }
    // Has to come before `entriesOf`: a new group has only its title and uid so far, and its
    // "type" decides the key. The newer "createTime" also moves the mail up in `all`.
    update(*mail, *copyOf(entry, {"type", "createTime"}));
    auto& entries = *entriesOf(*mail);
    entries.insert(isReport ? 0 : entries.size(), &entry);
    if (!isReport) update(*mail, *copyOf(entry, {"contents", "alliance"}));
    if (entry.integer("status") == 0) {
        addTo(*mail, "unread", 1);
        mail->set("status", 0);
    }
    return *mail;
}

bool Mailbox::settle(const std::string& uid) {
    auto* mail = uid.empty() ? nullptr : find(uid);
    if (mail) recordAt(*mail, "detail").set("deal", 1);
    return mail != nullptr;
}

void Mailbox::remove(const Dictionary& mail) { m_mails.remove(&mail); }

void Mailbox::trim() {
    constexpr size_t mostEntries = 100;
    auto* limits = m_server.settings().dictionary("mail");
    int personalLeft = limits->integer("k1"), othersLeft = limits->integer("k2");
    // `all` returns a list of its own, so removing does not disturb the loop. Conversations and
    // groups come first in it and take their places before plain mails do.
    for (auto& mail : all()) {
        for (auto* entries = entriesOf(*mail); entries && entries->size() > mostEntries;) {
            entries->removeAt(MailType::isGroup(typeOf(*mail)) ? entries->size() - 1 : 0);
            // With 103 unread messages the count falls with the list to 100, so it does not exceed
            // what is left.
            mail->set("unread", std::min(mail->integer("unread"), int(entries->size())));
        }
        int& left = tabOf(*mail) == MailTab::Personal ? personalLeft : othersLeft;
        // Mails that must stay use up no place, as `left` falls only for the others. With a limit
        // of 2 it reads 2, 1, 0, and the third goes.
        if (mayBeDeleted(*mail) && left-- <= 0) remove(*mail);
    }
}

Dictionary* Mailbox::overview() const {
    auto* lines = Array::create();
    std::map<int, int> listed;  // by tab; personal and system mails share one list
    for (auto& mail : all()) {
        // Mails are counted even when they are not sent. Tabs below System count as System, so
        // both share one page; conversations and groups are sent even past it.
        bool isOnFirstPage = ++listed[std::max<int>(tabOf(*mail), MailTab::System)] <= MailList::pageSize;
        if (isOnFirstPage || entriesKey(*mail)) lines->add(lineOf(*mail));
    }
    return recordOf({{"mails", lines}, {"mailCount", counts()}});
}

Dictionary* Mailbox::counts() const {
    auto* counts = recordOf({{"total", int(m_mails.size())}});
    for (auto& mail : recordsIn(m_mails)) {
        addTo(*counts, counterOf(tabOf(*mail)) + "R", unreadOf(*mail));
        addTo(*counts, counterOf(tabOf(*mail)) + "T", 1);
        if (typeOf(*mail) == MailType::Announcement) addTo(*counts, "upR", unreadOf(*mail));
    }
    return counts;
}

std::string Mailbox::counterOf(int tab) { return std::array{"per", "sys", "save", "studio", "fight", "mod"}.at(size_t(tab)); }

int Mailbox::tabOf(const Dictionary& mail) const { return MailTab::of(typeOf(mail), gradeOf(m_server)); }

Dictionary* Mailbox::lineOf(const Dictionary& mail) {
    auto* line = Dictionary::create();
    update(*line, mail);
    line->remove("detail");
    auto* key = entriesKey(mail);
    if (!key) return line;

    auto* page = Array::create();
    // `newestOf` gives messages 3, 2, 1; put in at the front, they stand as 1, 2, 3 again. Reports
    // are added at the end and stay newest first.
    for (auto& entry : *newestOf(mail, 0, MailList::pageSize))
        page->insert(MailType::isGroup(typeOf(mail)) ? page->size() : 0, entry.get());
    line->set(key, page);
    line->set("totalNum", int(mail.array(key)->size()));
    return line;
}

Dictionary* Mailbox::detailOf(const Dictionary& mail) {
    auto* detail = copyOf(mail, {"contents", "createTime", "like"});
    update(*detail, *mail.dictionary("detail"));
    if (MailType::isMessage(typeOf(mail))) {
        update(*detail, *copyOf(*lineOf(mail), {"totalNum", "unread"}));
        // Newest first, unlike the "chats" of `lineOf`.
        detail->set("chats", newestOf(mail, 0, MailList::pageSize));
    }
    return detail;
}

Array* Mailbox::entriesOf(Dictionary& mail) { return entriesKey(mail) ? &listAt(mail, entriesKey(mail)) : nullptr; }

Array* Mailbox::newestOf(const Dictionary& mail, int skipped, int wanted) {
    auto entries = recordsIn(*mail.array(entriesKey(mail)));
    if (!MailType::isGroup(typeOf(mail))) std::ranges::reverse(entries);
    auto* page = Array::create();
    // Skipping 20 and wanting 20 yields the 21st to the 40th newest; past the end the page is
    // empty.
    for (size_t i = size_t(skipped); i < entries.size() && int(page->size()) < wanted; ++i) page->add(entries[i].get());
    return page;
}

void Mailbox::markRead(Dictionary& mail) {
    mail.set("status", 1);
    // The entries keep their own "status"; `unreadOf` goes by this count.
    if (entriesKey(mail)) mail.set("unread", 0);
}

bool Mailbox::hasRewardToTake(const Dictionary& mail) {
    return !mail.text("rewardId").empty() && mail.integer("rewardStatus") != 1;
}
