/*
 * Maps kinds of items to the functions that apply them. Defining a kind twice replaces the first
 * function.
 */
#include "host/server/player/ItemUses.h"

#include "host/server/player/Deeds.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

namespace {

struct ItemUses : std::map<ItemKind, std::function<bool(PracticeServer&, ItemUse&)>> {};

}  // namespace

void defineItemUse(PracticeServer& server, ItemKind kind, std::function<bool(PracticeServer&, ItemUse&)> apply) {
    server.part<ItemUses>()[kind] = std::move(apply);
}

bool applyItem(PracticeServer& server, ItemUse& use) {
    auto& uses = server.part<ItemUses>();
    int type = use.row.integer("type");
    // Goes from narrow to wide and stops at the first match, even if that function returns false.
    // The key by id leaves type and type2 at their defaults, so a definition by id must do so too.
    for (auto kind : {ItemKind{.id = use.row.integer("id")}, ItemKind{type, use.row.integer("type2")}, ItemKind{type}})
        if (auto found = uses.find(kind); found != uses.end()) return found->second(server, use);
    return false;
}

bool useUp(PracticeServer& server, engine::Dictionary* item, Reply& reply, int count) {
    if (!item || !ServerCity(server).takeItem(*item, count)) return reply.refuse<bool>(Refusal::NoItems);
    tellDeed(server, {Deed::ItemUsed, item->integer("itemId"), count});
    return true;
}
