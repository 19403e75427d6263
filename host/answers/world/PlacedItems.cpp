/*
 * Lets the player use an item that puts a monster, a village or a resource field on the map. The
 * tile is made from the item's row first, and goes onto the map only once useUp has taken the
 * item.
 */
#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/ToolInfo.h"
#include "host/server/player/ItemUses.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Realm.h"

using namespace engine;

namespace {

/// What an item puts on the map; null for one that is not for the world.
Dictionary* tileFrom(const Dictionary& kind) {
    constexpr int lastOfVillages = 2, ofFields = 3;
    if (kind.integer("type") == ToolType::AllianceMonster) return newMonster(kind.integer("para1"));
    if (kind.integer("type") != ToolType::WorldItem) return nullptr;
    // By "type2", up to 2 is a village, 3 a field of food and anything higher one of silver. A
    // "para1" of 0 still gives level 1.
    int sort = kind.integer("type2"), level = std::max(kind.integer("para1"), 1);
    if (sort <= lastOfVillages) return newVillage(Resource::Food, level);
    return newResourcePoint(sort == ofFields ? Resource::Food : Resource::Silver, level);
}

void placeItem(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Realm realm(server);
    Place place = realm.place(request.integer("point"));
    reply.set("pointId", request.integer("point"));
    auto* item = ServerCity(server).itemCalled(request.text("itemUUid"));
    auto* tile = item ? tileFrom(*rowFor(item->integer("itemId"))) : nullptr;
    if (!maySettleOn(server, realm, place, 1)) return reply.refuse(Refusal::PlaceTaken);
    // An item that makes no tile is passed as null and so refused, which is why both can be used
    // below.
    if (!useUp(server, tile ? item : nullptr, reply)) return;
    realm.put(place.index(), *tile);
    reply.set("itemid", item->integer("itemId"));
}

const Answers answers([](PracticeServer& server) { server.on("world.use", placeItem); });

}  // namespace
