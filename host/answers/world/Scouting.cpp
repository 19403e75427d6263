/*
 * Answers what it takes to scout a tile: time and cost from the player's home, and the picture of
 * who holds it.
 */
#include "host/server/people/Lords.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Scouts.h"

using namespace engine;

namespace {

void quote(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Realm realm(server);
    reply.set("point", request.integer("point"));
    auto* tile = realm.at(request.integer("point"));
    if (!tile) return reply.refuse(Refusal::NotFound);
    // Measured to the thing's main tile, even if the request named another.
    Place target = realm.place(tile->integer("i"));
    reply.set("scoutTime", scoutingTime(realm.home(), target));
    reply.set("scoutCost", scoutingCost(realm.home(), target));
    reply.set("pic", lordOf(server, tile->text("oid")).value_or(Lord{}).pic);
}

const Answers answers([](PracticeServer& server) { server.on("world.scout.detail", quote); });

}  // namespace
