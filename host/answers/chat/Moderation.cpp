/*
 * Lets moderators silence a lord for everybody, and lets the player block a lord for himself. ban
 * and liftBan both go through setBan, with a different end and a different lowest grade. Bans are
 * kept by uid in world("chat"); blocks go to the player's own list, where "other" finds the lord
 * and "uuid" the entry to remove.
 */
#include "game/base/LocalController.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Lords.h"
#include "host/server/player/User.h"

using namespace engine;

namespace {

// The end is a point in time. Lifting passes 0, which overwrites the old ban with one that is long
// over and names nobody.
void setBan(PracticeServer& server, const std::string& uid, int64_t until, int lowestGrade, Reply& reply) {
    if (gradeOf(server) < lowestGrade) return reply.refuse(Refusal::NotAllowed);
    if (!lordOf(server, uid)) return reply.refuse(Refusal::NotFound);
    auto* ban = recordOf({{"banTime", until}, {"banGmName", until == 0 ? "" : ownLord(server).name}});
    recordAt(server.world("chat"), "bans").set(uid, ban);
    update(*reply.params, *ban);
    // Must be set before the push below, which sends a copy of these same params.
    reply.set("uid", uid);
    server.push("push.chat.ban", copyOf(*reply.params));
}

void ban(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // The request gives a duration in seconds; it is scaled to the clock's unit and added to the
    // present.
    setBan(server, request.text("uid"), ServerTime::now() + request.integer("time") * ServerTime::second, PlayerGrade::Moderator,
           reply);
}

void liftBan(PracticeServer& server, const Dictionary& request, Reply& reply) {
    setBan(server, request.text("uid"), 0, PlayerGrade::HighModerator, reply);
}

void block(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto lord = lordOf(server, request.text("uid"));
    auto& list = blockListOf(server);
    if (!lord || lord->uid == server.uid()) return reply.refuse(Refusal::NotFound);
    if (findRecord(list, "other", lord->uid)) return reply.refuse(Refusal::AlreadyDone);
    // Comes after the test for duplicates, so blocking somebody twice gives AlreadyDone even when
    // the list is full.
    if (int(list.size()) >= server.settings().integer("chatShieldMax")) return reply.refuse(Refusal::LimitReached);

    auto* entry = copyOf(*describeLord(server, *lord), {"name", "pic", "picVer", "power", "abbr"});
    update(*entry, *recordOf({{"other", lord->uid}, {"uuid", server.newId("block")}}));
    list.add(entry);
    // Just the new entry, though under the same key and in a list like the full one of
    // "chat.shield.list".
    reply.set("chatShield", listOf({copyOf(*entry)}));
}

void unblock(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* entry = findRecord(blockListOf(server), "uuid", request.text("uuid"));
    if (!entry) return reply.refuse(Refusal::NotFound);
    blockListOf(server).remove(entry);
    reply.set("uuid", request.text("uuid"));
}

void sendTestMail(PracticeServer& server, const Dictionary&, Reply&) {
    sendMail(server, recordOf({{"type", int(MailType::System)}, {"contents", textFor("chat_test_mail")}}));
}

const Answers answers([](PracticeServer& server) {
    server.on("chat.ban", ban);
    server.on("chat.unban", liftBan);
    server.on("chat.lock", block);
    server.on("chat.unlock", unblock);
    server.on("chat.shield.list", [&server](auto&, Reply& reply) { reply.set("chatShield", blockListOf(server).clone()); });
    server.on("chat.test", sendTestMail);
});

}  // namespace
