/*
 * Sends reinforcements to allied cities and villages, tells how many are there and lets the player
 * dismiss them. No tally is kept: the forces at a place are added up anew from the marches, and
 * those still on their way count too, so they take up room before they arrive. Ordering a march
 * and asking for the count both go through hostOf and therefore refuse the same targets.
 */
#include "game/texts/world/Marches.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Sightings.h"
#include "host/server/player/Deeds.h"

using namespace engine;

namespace Refusal {
constexpr auto NoRoomForHelp = Text::marchRoomLeft;
}

namespace {

// Applies to marches of others; the player's own stay without a due time.
constexpr int64_t alliesStay = ServerTime::hour;

/// The reinforcements at a place, and those on their way to it.
std::vector<March> helpersAt(PracticeServer& server, int index) {
    return March::where(server, [=](auto& march) {
        return march.kind() == MethodReinforce && !march.isReturning() && march.targetIndex() == index;
    });
}

int64_t forcesAt(PracticeServer& server, int index) {
    int64_t forces = 0;
    for (auto& march : helpersAt(server, index)) forces += sizeOf(march.army());
    return forces;
}

/// The ally whose city or village a thing is. Refuses when there is none.
std::optional<Lord> hostOf(PracticeServer& server, const Dictionary* tile, Reply& reply) {
    // A null tile makes this false and ends in the refusal below.
    bool isSettlement = tile && (typeOf(*tile) == WorldCityType::PlayerCity || typeOf(*tile) == WorldCityType::Village);
    if (isSettlement && tile->text("oid") != server.uid() && isFriend(server, ownLord(server), tile->text("oid")))
        return lordOf(server, tile->text("oid"));
    return reply.refuse<std::optional<Lord>>(Refusal::WrongTarget);
}

void accept(March& march, const Dictionary& tile, const Dictionary&, Reply& reply) {
    auto host = hostOf(march.server, &tile, reply);
    // With room for 5000 and 3200 there or coming, 1800 are left: a march of 1800 is accepted, one
    // of 1801 is refused and told 1800 as the maximum.
    int64_t room = host ? roomForHelp(march.server, *host) - forcesAt(march.server, march.targetIndex()) : 0;
    // Without a host the reply has been refused by hostOf already.
    if (!host || sizeOf(march.army()) <= room) return;
    reply.refuse(Refusal::NoRoomForHelp);
    reply.set("max", room);
}

void arrive(March& march, Dictionary&) {
    if (!march.isOwn()) return march.stay(recordOf({{"due", ServerTime::now() + alliesStay}}));
    tellDeed(march.server, {Deed::AllyReinforced});
    march.stay();
}

void countHelpers(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* tile = Realm(server).at(request.integer("point"));
    auto host = hostOf(server, tile, reply);
    if (!host) return;
    reply.set("forces", forcesAt(server, tile->integer("i")));
    // This is the whole room, not what is left of it as in accept; the forces are sent beside it.
    reply.set("max", roomForHelp(server, *host));
}

void listHelpers(PracticeServer& server, const Dictionary&, Reply& reply) {
    int city = ownLord(server).point;
    reply.set("forces", forcesAt(server, city));
    auto& list = listAt(*reply.params, "list");
    for (auto& march : helpersAt(server, city)) list.add(describeTroops(march));
}

/// Sends troops home that help in a city or join a rally there: the player sends away who has come to him, and calls back his
/// own.
void dismiss(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto march = March::find(server, request.text("uuid"));
    bool isGuest = march && (march->kind() == MethodReinforce || march->kind() == MethodRallyJoin) && !march->isReturning();
    // The player may dismiss his own troops wherever they are, but those of others only if their
    // target is his city.
    if (!isGuest || (!march->isOwn() && march->targetIndex() != ownLord(server).point)) return reply.refuse(Refusal::NotFound);
    march->turnBack();
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, MethodReinforce, {.accept = accept, .arrive = arrive});
    server.on("al.ref.cnt", countHelpers);
    server.on("al.ref.list", listHelpers);
    server.on("al.ref.return", dismiss);
});

}  // namespace
