/*
 * Unrolls treasure maps into places to dig near the city, and destroys a map together with its
 * item. Unrolling takes no item away, so the maps already known are counted against the items to
 * find how many are still rolled up.
 */
#include "game/base/LocalController.h"
#include "game/items/ItemId.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Realm.h"

using namespace engine;

namespace {

/// Each treasure lies in another direction from the city.
std::optional<Place> hidingPlace(PracticeServer& server, const Realm& realm) {
    constexpr double tilesAway = 18, turn = 2.4;
    // The kept counter turns the direction by 2.4 radians each time. An angle of 2.4 leads 13
    // tiles back on the first axis and 12 forward on the second, as fractions are cut off.
    double angle = turn * double(addTo(server.kept("treasure"), "unrolled", 1));
    return realm.freePlaceNear(realm.home().moved(int(tilesAway * std::cos(angle)), int(tilesAway * std::sin(angle))));
}

/// Unrolls the maps of a kind that still are rolled up, and tells only of these.
void unroll(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int mostAtOnce = 20;
    int itemId = request.integer("itemid");
    auto* item = ServerCity(server).item(itemId);
    if (itemId < ItemId::FirstTreasureMap || itemId > ItemId::LastTreasureMap || !item || item->integer("count") <= 0)
        return reply.refuse(Refusal::NoItems);

    Realm realm(server);
    auto known = std::ranges::count(recordsIn(treasureMapsOf(server)), itemId,
                                    [](auto& map) { return map->integer("treasureId"); });
    auto& told = listAt(*reply.params, "treasureMap");
    // With 5 items and 3 known maps, 2 are unrolled. What exceeds twenty waits for the next
    // request.
    for (auto left = std::min<int64_t>(item->integer("count") - known, mostAtOnce); left > 0; --left) {
        auto place = hidingPlace(server, realm);
        // A try without a free place counts, too, so the loop ends even if there is none anywhere.
        if (!place) continue;
        auto* map = recordOf({{"uuid", server.newId("treasure")},
                              {"treasureId", std::to_string(itemId)},
                              {"currentOwner", server.uid()},
                              {"originalOwner", server.uid()},
                              {"targetId", place->index()},
                              {"time", ServerTime::now() / ServerTime::second},
                              {"colour", rowFor(itemId)->integer("color")},
                              {"state", 0}});
        treasureMapsOf(server).add(map);
        // The reply gets a clone, because the map itself now belongs to the player's list.
        told.add(map->clone());
    }
}

void destroy(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* map = findRecord(treasureMapsOf(server), "uuid", request.text("treasureuuid"));
    if (!map) return reply.refuse(Refusal::NotFound);
    // Without an item the map is removed all the same.
    if (auto* item = city.item(map->integer("treasureId"))) {
        city.takeItem(*item, 1);
        reply.params = copyOf(*item, {"uuid", "itemId", "count"});
    }
    reply.set("treasureuuid", map->text("uuid"));
    // Comes last, as the map is still read above.
    treasureMapsOf(server).remove(map);
}

const Answers answers([](PracticeServer& server) {
    server.on("treasuremap.get", unroll);
    server.on("treasuremap.destroy", destroy);
});

}  // namespace
