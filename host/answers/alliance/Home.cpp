#include "host/answers/alliance/Roster.h"
#include "host/server/player/Goods.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

constexpr size_t eventsOnPage = 20;

void addAlliance(PracticeServer& server, Dictionary& data) {
    data.set("alliance", describeOwnAlliance(server));
    if (auto* alliance = ownAlliance(server)) data.set("allianceScience", describeAllianceResearch(*alliance));
}

void listEvents(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance) return;
    int64_t before = request.integer64("lastEventTime");
    auto& page = listAt(*reply.params, "event");
    for (auto& event : recordsIn(*alliance->array("events")))
        if (page.size() < eventsOnPage && (before <= 0 || event->integer64("ct") < before)) page.add(copyOf(*event));
    reply.set("eventNum", int(alliance->array("events")->size()));
    reply.set("isAnnounce", server.kept("allianceHome").text("readAnnouncement") == alliance->text("announce") ? 1 : 0);
    reply.set("remainNum", server.player()->dictionary("playerInfo")->integer("remainNum"));
}

void readAnnouncement(PracticeServer& server, const Dictionary&, Reply& reply) {
    if (auto* alliance = allianceWithRight(server, reply))
        server.kept("allianceHome").set("readAnnouncement", alliance->text("announce"));
}

void showLeader(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto members = membersOf(server, request.text("uuid"));
    if (members.empty()) return reply.refuse(Refusal::NotFound);
    reply.params = copyOf(*describeLord(server, members.front()), {"uid", "name", "pic", "picVer"});
    reply.set("uuid", request.text("uuid"));
}

enum GiftState { Wrapped, Opened, Cleared };

void listGifts(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance) return;
    auto& list = listAt(*reply.params, "gifts");
    for (auto& gift : recordsIn(*alliance->array("gifts"))) {
        int state = server.kept("allianceGifts").integer(gift->text("giftId"));
        auto* entry = copyOf(*gift);
        entry->set("valid", state == Wrapped ? 1 : 0);
        if (state != Cleared) list.add(entry);
    }
}

/// The gift that a request names, which gets to a later state; else it refuses and answers null.
Dictionary* advanceGift(PracticeServer& server, const Dictionary& request, Reply& reply, GiftState state) {
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance) return nullptr;
    auto id = request.text("giftId");
    auto* gift = findRecord(*alliance->array("gifts"), "giftId", id);
    if (!gift || server.kept("allianceGifts").integer(id) >= state) {
        reply.refuse(gift ? Refusal::AlreadyDone : Refusal::NotFound);
        return nullptr;
    }
    server.kept("allianceGifts").set(id, int(state));
    return gift;
}

void openGift(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (auto* gift = advanceGift(server, request, reply, Opened)) giveItem(server, gift->integer("item"));
}

const Answers answers([](PracticeServer& server) {
    server.onLogIn(addAlliance);
    server.on("al.event", listEvents);
    server.on("al.announce", readAnnouncement);
    server.on("al.get.url", showLeader);
    server.on("al.showgift", listGifts);
    server.on("al.opengift", openGift);
    server.on("al.cleargift",
              [&server](const Dictionary& request, Reply& reply) { advanceGift(server, request, reply, Cleared); });
});

}  // namespace
