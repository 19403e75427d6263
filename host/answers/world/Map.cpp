/*
 * Answers the game's requests for the map: a window of points around a place, and the details of
 * one tile. Both handlers start from the realm that the request asks for, and refuse with NotFound
 * when it doesn't exist. In a window, pointOn merges the tile that stands on a place with the
 * claim on the ground beneath it, and the steps in RealmSteps then add to the reply. The counts of
 * today's attacks live here too: a new day resets them, and the details of a tile carry them.
 */
#include "engine/system/Json.h"
#include "host/server/people/Lords.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Territory.h"
#include "host/server/world/Wars.h"

using namespace engine;
using enum WorldCityType;

namespace {

/// Adds the times of a war building, or until when a wild thing stays: the game takes that for gone unless it is told.
void addTimes(PracticeServer& server, Dictionary& tile) {
    using namespace ServerTime;
    if (isWarBuilding(typeOf(tile))) return update(tile, *warTimesOf(server, typeOf(tile)));
    // Here "rt" is in seconds, so it is scaled up to compare it with now() and the new value is
    // scaled back. The division drops the part of the day that has passed: at day 10.5 the result
    // is (10 + 2) days, the midnight that ends day 11. A time still ahead is left as it is.
    if (tile.integer64("rt") * second < now()) tile.set("rt", (now() / day + 2) * day / second);  // the end of tomorrow
}

/// An entry of the list of points; null for open ground that nobody claims, and for all but the main tile of a wide thing.
Dictionary* pointOn(PracticeServer& server, const Realm& realm, const Territory& territory, Place place) {
    auto* point = territory.claimOn(place);
    auto* tile = realm.standingOn(place);
    if (!tile) {
        // No thing has its main tile here, but at() still finds a wide one that covers the place.
        // Such a place gets no entry even if the ground is claimed.
        if (!point || realm.at(place)) return nullptr;
        point->set("i", place.index());
        return point;
    }
    addTimes(server, *tile);
    if (auto holder = holderOfSeat(server, realm.kingdom(), *tile); !holder.empty()) tile->set("oid", holder);
    nameHolder(server, *tile);
    if (!point) return tile;
    // The tile is laid over the claim, so the tile's value stands where both have the same key.
    update(*point, *tile);
    return point;
}

void showWindow(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto realm = Realm::askedFor(server, request);
    Place centre{realm.kingdom(), request.integer("x"), request.integer("y")};
    if (!realm.exists() || !centre.isOnMap()) {
        reply.refuse(Refusal::NotFound);
        return reply.set("points", "[]");  // the game takes no reply without tiles
    }

    reply.params = copyOf(request, {"timeStamp", "x", "y"});
    reply.set("serverId", realm.kingdom());
    Territory territory(server, realm.kingdom());
    auto* points = Array::create();
    for (Place place : Realm::windowAround(centre))
        if (auto* point = pointOn(server, realm, territory, place)) points->add(point);
    // The points travel as one JSON text inside the reply, which is why the refusal above also
    // sets a text and not a list.
    reply.set("points", writeJson(points));
    auto& marches = listAt(*reply.params, "m");
    for (auto& step : server.part<RealmSteps>().window) step(server, centre, request, marches);
}

/// How often the player has attacked villages and goblins and has explored relics today, and how often he may.
Dictionary& attacksOf(PracticeServer& server) { return server.kept("attacks"); }

void allowAttacks(PracticeServer& server) {
    update(attacksOf(server), *recordOf({{"attv", 0}, {"attvmax", 10}, {"attm", 0}, {"attmmax", 5}}));
    update(attacksOf(server), *recordOf({{"attruins", 0}, {"attruinsmax", 3}, {"attruinsone", 0}}));
}

void describeHolder(PracticeServer& server, const Lord& holder, Dictionary& detail) {
    constexpr int timesAsStrong = 3;
    auto* player = playerRecordOf(server, holder.uid);
    detail.set("uid", holder.uid);
    detail.set("allianceId", holder.allianceId);
    // Strictly more than three times: against a power of 1000, a holder with 3000 is not too
    // strong and one with 3001 is.
    detail.set("targetTooStrong", holder.power > timesAsStrong * ownLord(server).power);
    // A holder without a player record gets 0.
    detail.set("registerTime", player ? player->dictionary("user")->integer64("registerTime") : 0);
}

void showDetail(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto realm = Realm::askedFor(server, request);
    reply.set("point", request.integer("point"));
    auto* tile = realm.exists() ? realm.at(request.integer("point")) : nullptr;
    if (!tile) return reply.refuse(Refusal::NotFound);

    auto& detail = *reply.params;
    update(detail, attacksOf(server));
    update(detail, *copyOf(*tile, {"mmhp", "mchp"}));
    if (tile->has("v"))
        update(detail, *recordOf({{"resInitValue", tile->integer("v")}, {"collectResTotal", 0}, {"marchNum", 0}}));
    if (auto holder = lordOf(server, tile->text("oid"))) describeHolder(server, *holder, detail);

    Territory territory(server, realm.kingdom());
    if (auto* building = territory.on(tile->integer("i"))) {
        update(detail, *recordOf({{"territory", territory.describe(*building)},
                                  {"maxSoldier", Territory::garrisonSize},
                                  {"alreadySoldier", 0}}));
        detail.set("tq", building->object("tq"));
    }
    // This asks about the player's own alliance, whoever holds the tile. The key is left out when
    // the ground is not his alliance's.
    if (territory.isGroundOf(ownLord(server).allianceId, realm.place(tile->integer("i"))))
        detail.set("territory_positive_effect", 1);
    for (auto& step : server.part<RealmSteps>().detail) step(server, *tile, detail);
}

const Answers answers([](PracticeServer& server) {
    server.on("world.get", showWindow);
    server.on("world.get.detail", showDetail);
    server.on("world.leave", [](const Dictionary&, Reply&) {});
    server.onNewDay(allowAttacks);
    server.onLogIn([](PracticeServer& server, Dictionary&) { Realm::sweep(server); });  // when marches no longer need the past
});

}  // namespace
