/*
 * Answers the game's requests to read mails, battle reports and pages of older entries, and adds
 * the mail overview to the log-in data. A handler opens a `Mailbox` for the one request, finds or
 * pages through its mails and writes the outcome into the reply, or refuses. Contents are sought
 * in the player's own mailbox first, then in those of the player records. The `answers` object at
 * the end ties the commands to their handlers.
 */
#include "game/base/text/Strings.h"
#include "game/models/mail/MailTypes.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Lords.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

bool isReport(const Dictionary& mail) {
    int type = mail.integer("type");
    return type == MailType::Battle || type == MailType::ScoutReport;
}

/// What a mail holds, by its own uid or by that of its battle. Null for none, and for what only its owner reads.
Dictionary* contentOf(const Mailbox& mailbox, const std::string& uid, bool isOwner) {
    // A mail that is found but not open to this reader does not end the search: the uid is still
    // compared with those of the battles below.
    if (auto* mail = mailbox.find(uid); mail && (isOwner || isReport(*mail))) return Mailbox::detailOf(*mail);
    for (auto& mail : mailbox.all()) {
        if (mail->dictionary("detail")->text("reportUid") == uid) return Mailbox::detailOf(*mail);
        // Handed out as a copy, because `readContents` writes "u" into what it gets and the stored
        // record must not change.
        if (auto* report = findRecord(*mail->array("monster"), "reportUid", uid)) return copyOf(*report);
    }
    return nullptr;
}

/// What the one who plays reads in a mail. Another lord of this device may have shared a report with him.
Dictionary* contentFor(PracticeServer& server, const std::string& uid) {
    if (auto* content = contentOf(Mailbox(server), uid, true)) return content;
    for (auto& lord : playerRecords(server))
        if (auto* content = contentOf(Mailbox(server, *lord), uid, false)) return content;
    return nullptr;
}

/// Reads the contents of mails. What is gone is left out.
void readContents(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* result = Array::create();
    for (auto& uid : CCCommonUtils::splitString(request.text("uid"), "|")) {
        auto* content = contentFor(server, uid);
        if (!content) continue;
        // Since missing mails are skipped, places in the result do not match the request. For
        // "a|b|c" with b gone, the two entries are told apart by "u".
        content->set("u", uid);
        result->add(content);
    }
    reply.set("result", result);
}

void readBattle(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // An empty uid must not reach the search, where it would match a mail whose "reportUid" is
    // empty too.
    auto* content = request.text("reportUid").empty() ? nullptr : contentFor(server, request.text("reportUid"));
    if (!content) return reply.refuse(Refusal::NotFound);
    update(*reply.params, *content);
}

/// Marks a mail as read. Entries stay unread until "chatMail.read".
void markRead(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // Looks in the player's own mailbox alone, so a report that another lord shared can be read
    // but is refused here.
    auto* mail = Mailbox(server).find(request.text("uid"));
    if (!mail) return reply.refuse(Refusal::NotFound);
    mail->set("status", 1);
}

void sendPage(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Mailbox mailbox(server);
    // "num" is where the page starts and "offset" is its length: 20 and 10 ask for the 21st to the
    // 30th mail.
    int list = request.integer("type"), held = request.integer("num"), wanted = request.integer("offset");
    if (auto* group = mailbox.group(MailList::groupTypeOf(list)))
        return reply.set("result", Mailbox::newestOf(*group, held, wanted));

    auto mails = mailbox.inList(list);
    auto& page = listAt(*reply.params, "result");
    // A start beyond the end gives an empty page, and so does a negative one, which turns into a
    // huge `size_t`.
    for (size_t i = size_t(held); i < mails.size() && int(page.size()) < wanted; ++i) {
        auto* line = Mailbox::lineOf(*mails[i]);
        line->set("detail", Mailbox::detailOf(*mails[i]));
        page.add(line);
    }
}

void sendOlderMessages(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // The mere presence of "type" makes the difference here, whatever its value.
    auto* mail = Mailbox(server).conversationWith(request.text("fromUser"), request.has("type"));
    reply.set("result", mail ? Mailbox::newestOf(*mail, request.integer("num"), request.integer("offset")) : Array::create());
}

void sendChannels(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& rooms = listAt(*reply.params, "rooms");
    for (auto& addChannels : server.part<ChannelSources>()) addChannels(server, request, rooms);
}

void sendChannelsAndMails(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int conversationChannel = 2, systemChannel = 4;
    sendChannels(server, request, reply);
    auto *conversations = Array::create(), *others = Array::create();
    for (auto& mail : Mailbox(server).all()) {
        // The limit itself is left out: with an "updatemailtime" of 5000, a mail created at 5000
        // is skipped and one of 5001 is sent.
        if (mail->integer64("createTime") <= request.integer64("updatemailtime")) continue;
        (MailType::isMessage(mail->integer("type")) ? conversations : others)->add(Mailbox::lineOf(*mail));
    }
    // Appends to the list that `sendChannels` has filled under the same key. Both rooms are sent
    // even when they hold no mails.
    auto& rooms = listAt(*reply.params, "rooms");
    rooms.add(recordOf({{"type", conversationChannel}, {"msg", conversations}}));
    rooms.add(recordOf({{"type", systemChannel}, {"msg", others}}));
}

const Answers answers([](PracticeServer& server) {
    server.onLogIn([](PracticeServer& server, Dictionary& data) {
        Mailbox mailbox(server);
        // Must come before the overview, which would otherwise still tell of mails that are about
        // to go.
        mailbox.trim();
        update(data, *mailbox.overview());
    });
    server.on("mail.read", readContents);
    server.on("fight.report", readBattle);
    server.on("mail.read.status", markRead);
    server.on("mread.batch", sendPage);
    server.on("mread.chat", sendOlderMessages);
    server.on("chat.get.new", sendChannels);
    server.on("chat.get.new.mails", sendChannelsAndMails);
});

}  // namespace
