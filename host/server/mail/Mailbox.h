#pragma once

#include "engine/base/Values.h"
#include "game/models/mail/MailTypes.h"

#include <functional>
#include <string>
#include <vector>

class PracticeServer;

/// Puts a mail into the mailbox of the one who plays, pushes it, and returns its new "uid". What it is, its "type" says:
///
/// - A notice or a report has "title" and "contents" (words, or "key|argument|…" with "itemIdFlag" 1), perhaps a "rewardId" such
///   as "wood,0,500|goods,200201,2", and in "detail" all that only its reading view needs. A battle's "contents" are {"win",
///   "atkName", "defName", "npcId"}.
/// - A report of gathering, of a monster or of an ally's resources is just its own record. It joins the group of its kind.
/// - What comes in the War of Kingdoms gets "ckf" 1: the places that it names lie where the player fights, not at home.
/// - A message has "fromUid", "fromName", "pic" and "contents". It joins the conversation with its sender.
///
///     sendMail(server, noticeOf("Well done", "…"));
std::string sendMail(PracticeServer& server, engine::Dictionary* mail);
/// Mails any lord of this device: who is away finds it when he is back. Made-up lords have no mailbox, and their mails no "uid".
std::string sendMailTo(PracticeServer& server, const std::string& uid, engine::Dictionary* mail);

/// Brings another lord of this device a message from the player, with "contents" and perhaps a "title", unless that one has
/// blocked him.
void deliverTo(PracticeServer& server, const std::string& uid, int type, const engine::Dictionary& message);

/// A notice in words. `rewards` is its "rewardId".
engine::Dictionary* noticeOf(const std::string& title, const std::string& contents, const std::string& rewards = {});
/// A lord as his mails name him: "fromUid", "fromName", "pic", "picVer", and in "alliance" its tag.
engine::Dictionary* asSender(PracticeServer& server, const struct Lord& lord);

/// Adds the chat's channels to the "rooms" that "chat.get.new" answers; `request` has the sequence numbers in "params".
using ChannelSource = std::function<void(PracticeServer&, const engine::Dictionary& request, engine::Array& rooms)>;
struct ChannelSources : std::vector<ChannelSource> {};
void addChannelSource(PracticeServer& server, ChannelSource source);

/// The mails of the one who plays, or of another lord. They stand in his "mails" as `sendMail` takes them, with "uid",
/// "createTime", "status", "save" and "rewardStatus". A conversation has its messages in "chats", oldest first, a group its
/// reports in "collect" or "monster", newest first; both count the "unread" ones.
class Mailbox {
public:
    using Mail = engine::Ref<engine::Dictionary>;

    explicit Mailbox(PracticeServer& server);
    Mailbox(PracticeServer& server, engine::Dictionary& player);

    /// Conversations and groups, then the others; each newest first.
    std::vector<Mail> all() const;
    /// The mails of a list that is no group's, see `MailList`.
    std::vector<Mail> inList(int list) const;
    /// The mails that a request names in its "uids", or by their tab less one in its "types".
    std::vector<Mail> selectedBy(const engine::Dictionary& request) const;
    /// The mail of this uid; null for none. A conversation is also found by its partner's.
    engine::Dictionary* find(const std::string& uid) const;
    /// The group of reports of a type; null for none.
    engine::Dictionary* group(int type) const;
    /// The conversation with a partner; null for none.
    engine::Dictionary* conversationWith(const std::string& partnerUid, bool isModerators) const;

    /// Keeps a mail without telling the game. Returns the mail that it has become or joined.
    engine::Dictionary& keep(engine::Dictionary& mail);
    /// Marks an invitation or an application as answered. False when there is no such mail.
    bool settle(const std::string& uid);
    void remove(const engine::Dictionary& mail);
    /// Lets the oldest go where the rules allow no more.
    void trim();

    /// "mails" and "mailCount": the first page of every list, and how many there are of all.
    engine::Dictionary* overview() const;
    engine::Dictionary* counts() const;
    /// What `counts` calls a tab, before its "R" or "T".
    static std::string counterOf(int tab);
    int tabOf(const engine::Dictionary& mail) const;

    /// A mail as lists show it: without "detail", and with the newest page of its entries.
    static engine::Dictionary* lineOf(const engine::Dictionary& mail);
    /// What is sent of a mail when it is read.
    static engine::Dictionary* detailOf(const engine::Dictionary& mail);
    /// The messages or reports of a mail; null for a plain one.
    static engine::Array* entriesOf(engine::Dictionary& mail);
    /// Some of a mail's messages or reports, counted from the newest, which comes first.
    static engine::Array* newestOf(const engine::Dictionary& mail, int skipped, int wanted);
    static void markRead(engine::Dictionary& mail);
    static bool hasRewardToTake(const engine::Dictionary& mail);
    static bool mayBeDeleted(const engine::Dictionary& mail) { return mail.integer("save") == 0 && !hasRewardToTake(mail); }

private:
    engine::Dictionary& addEntry(engine::Dictionary* mail, engine::Dictionary& entry);

    PracticeServer& m_server;
    engine::Array& m_mails;
};
