/*
 * Gives the player his alliance at log-in and answers for its events, announcement, leader and
 * gifts. What he has read or opened is held in server.kept, under "allianceHome" and
 * "allianceGifts", apart from the alliance's own record. listEvents compares the text that
 * readAnnouncement stored, and listGifts shows the states that advanceGift sets.
 */
#include "host/answers/alliance/Roster.h"
#include "host/server/player/Goods.h"
#include "host/server/player/User.h"

using namespace engine;

namespace {

constexpr size_t eventsOnPage = 20;

void addAlliance(PracticeServer& server, Dictionary& data) {
    data.set("alliance", describeOwnAlliance(server));
    if (auto* alliance = ownAlliance(server)) data.set("allianceScience", describeAllianceResearch(*alliance));
}

void listEvents(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    int64_t before = request.integer64("lastEventTime");
    auto& page = listAt(*reply.params, "event");
    // Takes the first twenty events older than "lastEventTime", or from the top when that is zero
    // or less. Pages follow on without gaps only if the list runs from newest to oldest.
    for (auto& event : recordsIn(*alliance.array("events")))
        if (page.size() < eventsOnPage && (before <= 0 || event->integer64("ct") < before)) page.add(copyOf(*event));
    reply.set("eventNum", int(alliance.array("events")->size()));
    reply.set("isAnnounce", server.kept("allianceHome").text("readAnnouncement") == alliance.text("announce") ? 1 : 0);
    reply.set("remainNum", figuresOf(server).integer("remainNum"));
}

void readAnnouncement(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply&) {
    server.kept("allianceHome").set("readAnnouncement", alliance.text("announce"));
}

void showLeader(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto members = membersOf(server, request.text("uuid"));
    // The first member stands for the leader, so this relies on the order of membersOf.
    if (members.empty()) return reply.refuse(Refusal::NotFound);
    reply.params = copyOf(*describeLord(server, members.front()), {"uid", "name", "pic", "picVer"});
    reply.set("uuid", request.text("uuid"));
}

// The order matters: states are compared by size, and a gift without a kept state reads as 0,
// Wrapped.
enum GiftState { Wrapped, Opened, Cleared };

void listGifts(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply& reply) {
    auto& list = listAt(*reply.params, "gifts");
    for (auto& gift : recordsIn(*alliance.array("gifts"))) {
        int state = server.kept("allianceGifts").integer(gift->text("giftId"));
        auto* entry = copyOf(*gift);
        entry->set("valid", state == Wrapped ? 1 : 0);
        if (state != Cleared) list.add(entry);
    }
}

/// Brings the gift that a request names to a later state. Opening it gives what is in it.
template <GiftState state>
void advanceGift(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto id = request.text("giftId");
    auto* gift = findRecord(*alliance.array("gifts"), "giftId", id);
    if (!gift) return reply.refuse(Refusal::NotFound);
    // A gift only moves forward: a cleared one cannot be opened any more, and neither step can be
    // repeated, so the item is given once.
    if (server.kept("allianceGifts").integer(id) >= state) return reply.refuse(Refusal::AlreadyDone);
    server.kept("allianceGifts").set(id, int(state));
    if (state == Opened) giveItem(server, gift->integer("item"));
}

const Answers answers([](PracticeServer& server) {
    server.onLogIn(addAlliance);
    onAlliance(server, "al.event", listEvents);
    onAlliance(server, "al.announce", readAnnouncement);
    server.on("al.get.url", showLeader);
    onAlliance(server, "al.showgift", listGifts);
    onAlliance(server, "al.opengift", advanceGift<Opened>);
    onAlliance(server, "al.cleargift", advanceGift<Cleared>);
});

}  // namespace
