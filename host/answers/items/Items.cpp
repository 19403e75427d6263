/*
 * Answers the requests to use an item and to join pieces into a whole one. A use is checked
 * against the player's stock, handed by applyItem to the handler defined for that item, and paid
 * for with the item only when the handler reports success. The handlers here cover resources and
 * chests; they write what the game must be told into the effect that useItem sends back. Joining
 * takes the pieces named in the item's row and then gives the whole.
 */
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/items/ToolInfo.h"
#include "host/server/player/Goods.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <algorithm>

using namespace engine;
using ServerTime::now;

namespace Refusal {
constexpr auto ItemOfNoUse = "item_no_use";
}  // namespace Refusal

namespace {

/// Gives what a resource item holds. Stamina and militia are told in the use's effect, the rest by pushes. False for a kind of no
/// use.
bool useResource(PracticeServer& server, ItemUse& use) {
    ServerCity city(server);
    auto& world = worldOf(server);
    int64_t amount = use.row.integer64("para") * use.count;
    // Adds up to a ceiling, then reports the stored value and not the amount: 90 and 50 more with
    // a ceiling of 100 gives 100. The time is passed on unchanged.
    auto raise = [&](const char* force, const char* time, int64_t most) {
        world.set(force, std::min(world.integer64(force) + amount, most));
        use.effect.set(force, world.integer64(force));
        use.effect.set(time, world.integer64(time));
    };
    switch (int type = use.row.integer("type2")) {
        case ResourceItem::Chips:
        case ResourceItem::Diamonds:
            grant(server, *listOf({rewardOf(type == ResourceItem::Chips ? RewardType::Chip : RewardType::Diamond, amount)}));
            server.push("push.city.refresh", copyOf(resourcesOf(server), {"chip", "diamond"}));
            return true;
        case Resource::Wood:
        case Resource::Stone:
        case Resource::Iron:
        case Resource::Food:
            city.give(type, amount);
            pushResources(server);
            return true;
        case ResourceItem::Stamina:
            raise("stamina", "lastStaminaTime", server.settings().integer64("monster_count"));
            return true;
        // Militia has no ceiling of its own; INT_MAX only keeps the number within an int.
        case Resource::Militia: raise("militia_man", "lastMilitiaManTime", INT_MAX); return true;
        default: return false;
    }
}

bool openChest(PracticeServer& server, ItemUse& use) {
    // Null contents make the use fail, so useItem refuses and the chest is not used up.
    auto* contents = ServerCity(server).contentsOf(use.row.integer("id"));
    if (contents) use.effect.set("reward", grant(server, *contents, use.count));
    return contents != nullptr;
}

void useItem(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* item = city.itemCalled(request.text("uuid"));
    int count = request.integer("num");
    // A count of zero or less must be refused here, since the handlers multiply by it.
    if (!item || count <= 0 || item->integer("count") < count) return reply.refuse(Refusal::NoItems);

    int itemId = item->integer("itemId");
    auto* effect = Dictionary::create();
    ItemUse use{*rowFor(itemId), count, request, *effect, reply};
    // The effect comes before useUp, so a use that fails costs no item. A handler may refuse with
    // a reason of its own, and the general one is set only if it did not.
    if (!applyItem(server, use)) {
        if (!reply.isRefusal()) reply.refuse(Refusal::ItemOfNoUse);
        return;
    }
    useUp(server, item, reply, count);
    reply.set("itemId", itemId);
    reply.set("count", item->integer("count"));
    reply.set("itemEffectObj", effect);
}

/// Joins pieces to a whole item. The game works the counts out by itself; the push tells it the uuid of an item that is new to
/// it.
void compose(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* kind = rowFor(request.text("itemId"));
    auto rule = CCCommonUtils::splitString(kind->text("para"), ";");  // the whole; its pieces; how many of each
    // The size is tested before the parts are read by index, and nothing is taken from the player
    // until the rule has passed.
    if (kind->integer("type") != ToolType::Piece || rule.size() != 3) return reply.refuse(Refusal::BadRequest);
    std::string needed;
    // Pairs the ids with their counts by place: pieces "11|12" and counts "2|3" become
    // "11;2|12;3|", the form that takeItems is given.
    for (auto [id, count] : pairsIn<int, int64_t>(rule[1], rule[2], "|")) needed += fmt::format("{};{}|", id, count);
    if (!city.takeItems(needed)) return reply.refuse(Refusal::NoItems);
    giveItem(server, intOf(rule[0]));
}

const Answers answers([](PracticeServer& server) {
    defineItemUse(server, {ToolType::Resource}, useResource);
    defineItemUse(server, {ToolType::Chest}, openChest);
    server.on("item.use", useItem);
    server.on("item.compose", compose);
});

}  // namespace
