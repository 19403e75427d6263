/*
 * Moves goods between the player and his alliance's warehouse by caravans. `acceptStorage` decides
 * by the request whether a caravan brings or fetches, and `callAtWarehouse` changes the stock only
 * when it arrives. Between these two steps the stock may change, so the limits are looked at on
 * both occasions in different ways. When the player is left without an alliance, `returnStores`
 * sends everything home, and `listStores` shows what the members have in store.
 */
#include "host/answers/marches/Warehouse.h"

#include "game/common/Bonuses.h"
#include "game/lord/LordLevels.h"
#include "game/models/city/ResourceInfo.h"
#include "host/answers/marches/Cargo.h"
#include "host/answers/marches/Errand.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Strength.h"
#include "host/server/Players.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Territory.h"

using namespace engine;

// What the player has in his alliance's warehouse stands in `kept("warehouse")` by resource, with the "allianceId" and the
// "point" to which he has brought it; his "storage" is the weight that he has brought today. A warehouse's "stores" are those of
// the made-up members.

namespace {

int64_t weightInWarehouse(PracticeServer& server) {
    int64_t weight = 0;
    // Limits count by weight, not by amount: 100 of a resource with weight 5 count as 500. The
    // loop needs the types from Wood to Silver to be consecutive numbers.
    for (int type = Resource::Wood; type <= Resource::Silver; ++type)
        weight += server.kept("warehouse").integer64(type) * weightOf(server, type);
    return weight;
}

/// What the player's castle still allows him to store today, besides what is on its way.
int64_t roomInWarehouse(PracticeServer& server) {
    auto& limits = LordLevels::rowOf(ownLord(server).castleLevel);
    auto daily = int64_t(limits.number("storage") + bonusOf(server, Effect::DailyStorage));
    // The tighter of two limits holds. With 5000 a day and 2000 already brought, 3000 are left; if
    // the castle allows 20000 in all and 19000 are stored, the room is only 1000.
    int64_t room = std::min(daily - server.player()->integer64("storage"),
                            limits.integer64("content") - weightInWarehouse(server));
    // Goods on their way are not in the stock until they arrive. Without this, two caravans sent
    // one after the other could both fill the same room.
    for (auto& march : March::all(server))
        if (march.isOwn() && march.kind() == MethodWarehouse && march.isOutbound())
            room -= weightOfAll(server, resourcesIn(*march->array("res")));
    return room;
}

void pushStorage(PracticeServer& server, const char* push) {
    server.push(push,
                recordOf({{"storage", server.player()->integer64("storage")}, {"storageTotal", weightInWarehouse(server)}}));
}

void beginStorageDay(PracticeServer& server) {
    // Nothing was brought, so there is nothing to reset and no push is needed.
    if (server.player()->integer64("storage") == 0) return;
    server.player()->set("storage", 0);
    pushStorage(server, "push.warehouse.store");
}

void acceptStorage(March& caravan, const Dictionary& tile, const Dictionary& request, Reply& reply) {
    auto& server = caravan.server;
    bool isOwn = typeOf(tile) == WorldCityType::AllianceWarehouse && tile.text("taid") == caravan.owner().allianceId;
    if (!isOwn || tile.integer("twstat") <= Territory::Unfinished) return reply.refuse(Refusal::WrongTarget);
    // The mere presence of "retrieveRes" makes this a caravan that fetches; any other brings
    // goods, within the room that is left.
    if (!request.has("retrieveRes")) return loadUp(caravan, request, roomInWarehouse(server), reply);

    auto wanted = resourcesIn(*request.array("retrieveRes"));
    // Only a check: the goods stay in stock until the caravan arrives, so a second one may still
    // ask for the same.
    auto isMissing = [&](auto& some) { return some.second > server.kept("warehouse").integer64(some.first); };
    if (wanted.empty() || std::ranges::any_of(wanted, isMissing)) return reply.refuse(Refusal::NoResources);
    caravan->set("retrieveRes", listResources(wanted));
    reply.params = ServerCity(server).resources();
}

void callAtWarehouse(March& caravan, Dictionary&) {
    auto& server = caravan.server;
    auto& stored = server.kept("warehouse");
    auto brought = resourcesIn(*caravan->array("res"));
    caravan->remove("loot");
    for (auto [type, amount] : brought) addTo(stored, type, amount);
    update(stored, *recordOf({{"allianceId", caravan.owner().allianceId}, {"point", caravan.targetIndex()}}));
    // This counts what is brought in a day. Taking goods out again does not lower it, so it frees
    // no room in the daily limit.
    addTo(*server.player(), "storage", weightOfAll(server, brought));
    for (auto [type, wanted] : resourcesIn(*caravan->array("retrieveRes"))) {
        // Another caravan may have fetched some of these goods since this one was accepted. If 800
        // are wanted and 500 are left, 500 go home and the stock ends at 0, not below.
        int64_t amount = std::min(wanted, stored.integer64(type));
        addTo(stored, type, -amount);
        caravan.carry(type, amount);
    }
    pushStorage(server, brought.empty() ? "push.warehouse.retrieve" : "push.warehouse.store");
    caravan.turnBack(March::changed);
}

/// Where the player's goods lie: his alliance may have built another warehouse since he brought them.
int placeOfStores(PracticeServer& server) {
    auto& stored = server.kept("warehouse");
    Territory territory(server, kingdomOf(*server.player()));
    auto warehouses = territory.of(stored.text("allianceId"), WorldCityType::AllianceWarehouse);
    // If that alliance has no warehouse left, the place where the goods were last brought has to
    // do.
    return warehouses.empty() ? stored.integer("point") : warehouses.front()->integer("pointId");
}

/// Sends the player his goods from the warehouse of an alliance that he has left.
void returnStores(PracticeServer& server) {
    // With an alliance the goods stay where they are, even if its warehouse has been removed.
    if (ownAlliance(server) || weightInWarehouse(server) == 0) return;
    auto& stored = server.kept("warehouse");
    // The caravan needs a tile to come from. This one is made up with just its kind and place, so
    // no warehouse has to be standing there.
    auto* warehouse = newTile(WorldCityType::AllianceWarehouse);
    warehouse->set("i", placeOfStores(server));
    March caravan(server, ownLord(server), MethodWarehouse, *warehouse, {});
    for (int type = Resource::Wood; type <= Resource::Silver; ++type) caravan.carry(type, stored.integer64(type));
    // Emptied only after the loop has read the amounts, and before the push, which then reports a
    // total of 0.
    stored.clear();
    caravan.setOutFromTarget();
    pushStorage(server, "push.warehouse.retrieve");
}

const Answers answers([](PracticeServer& server) {
    server.part<AllianceSteps>().push_back(returnStores);
    defineErrand(server, MethodWarehouse, {.accept = acceptStorage, .arrive = callAtWarehouse, .hasSoldiers = false});
    server.onNewDay(beginStorageDay);
    server.onLogIn([](PracticeServer& server, Dictionary& data) { data.set("storageTotal", weightInWarehouse(server)); });
});

}  // namespace

Array* listStores(PracticeServer& server, const Dictionary& warehouse) {
    auto* list = Array::create();
    for (auto& member : membersOf(server, warehouse.text("allianceId"))) {
        auto* goods = member.isMadeUp ? warehouse.dictionary("stores")->dictionary(member.uid)
                                      : &server.players().keptOf(member.uid, "warehouse");
        auto* entry = Dictionary::create();
        for (int type = Resource::Wood; type <= Resource::Food; ++type)
            if (goods->integer64(type) > 0) entry->set(ServerCity::nameOf(type), goods->integer64(type));
        // This must come before the member's name is added, as the entry would not be empty after
        // that.
        if (entry->empty()) continue;
        update(*entry, *copyOf(*describeLord(server, member), {"uid", "name", "pic", "picVer"}));
        list->add(entry);
    }
    return list;
}
