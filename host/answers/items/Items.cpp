#include "game/base/LocalController.h"
#include "game/base/Strings.h"
#include "game/items/ItemId.h"
#include "game/models/ResourceInfo.h"
#include "game/models/ToolInfo.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/Strength.h"
#include "host/server/player/Vip.h"

#include <algorithm>

using namespace engine;
using ServerTime::now;

namespace Refusal {
constexpr auto ItemOfNoUse = "item_no_use";
constexpr auto NotSold = "item_not_sold";
constexpr auto NameMissing = "name_missing";
}  // namespace Refusal

namespace {

constexpr int chests = 5;  // their kind, beside `ToolType`

/// What using a resource item changes besides the storehouse, as the game reads it; false for a kind of no use.
bool useResource(PracticeServer& server, ItemUse& use) {
    enum { VipPoints = 11, Stamina = 13, Militia = 17 };
    ServerCity city(server);
    auto& world = *server.player()->dictionary("world");
    int64_t amount = use.kind.integer64("para") * use.count;
    auto raise = [&](const char* force, const char* time, int64_t most) {
        world.set(force, std::min(world.integer64(force) + amount, most));
        use.effect.set(force, world.integer64(force));
        use.effect.set(time, world.integer64(time));
    };
    switch (int type = use.kind.integer("type2")) {
        case Resource::Wood:
        case Resource::Stone:
        case Resource::Iron:
        case Resource::Food: 
            city.give(type, amount);
            server.push("push.city.refresh", city.resources());
            return true;
        case Stamina:
            raise("stamina", "lastStaminaTime", server.settings().integer64("monster_count"));
            return true;
        case Militia: raise("militia_man", "lastMilitiaManTime", INT_MAX); return true;
        case VipPoints:
            addTo(*server.player()->dictionary("vip"), "score", amount);
            use.effect.set("vip", server.player()->dictionary("vip")->clone());
            return true;
        default: return false;
    }
}

/// Starts a status, or lengthens it. It takes the place of the others of its family.
bool useStatus(PracticeServer& server, ItemUse& use) {
    auto id = CCCommonUtils::split(use.kind.text("para"), ";").front();
    auto* status = itemFor(id);
    if (!status->has("group")) return false;
    auto& running = recordAt(*server.player(), "effectState");
    for (auto& other : running.keys()) {
        bool isReplaced = other != id && running.integer64(other) > now() &&
                          itemFor(other)->integer("group") / 100 == status->integer("group") / 100;
        if (!isReplaced) continue;
        running.remove(other);
        use.effect.set("oldStatus", other);
    }
    running.set(id, std::max(running.integer64(id), now()) + status->integer64("time") * use.count * 1000);

    use.effect.set("effectState", recordOf({{"startTime", now()}, {id, running.integer64(id)}}));
    if (status->integer("effNum") == 0) return true;
    auto* bonus = recordOf({{"effNum", status->integer("effNum")}, {"effVal", status->integer("effVal")}, {"stateId", id}});
    auto& bonuses = listAt(*server.player(), "status");
    bonuses.remove(findRecord(bonuses, "stateId", id));
    bonuses.add(bonus);
    use.effect.set("status", listOf({bonus}));
    return true;
}

double statusBonus(PracticeServer& server, int effect) {
    auto* ends = server.player()->dictionary("effectState");
    double sum = 0;
    for (auto& status : recordsIn(*server.player()->array("status")))
        if (status->integer("effNum") == effect && ends->integer64(status->text("stateId")) > now()) sum += status->number("effVal");
    return sum;
}

/// The reply only shows what was in it; pushes and the effect tell the game what the player has now.
bool openChest(PracticeServer& server, ItemUse& use) {
    ServerCity city(server);
    auto* contents = city.contentsOf(use.kind.integer("id"));
    if (!contents) return false;
    auto* totals = totalsOf(*grant(server, *contents, use.count));
    for (auto& item : recordsIn(*totals->array("goods"))) server.push("push.item.add", item);
    if (totals->has("gold")) use.effect.set("remainGold", city.gold());
    server.push("push.city.refresh", city.resources());
    use.reply.set("reward", contents->clone());
    return true;
}

void useItem(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* item = city.itemCalled(request.text("uuid"));
    int count = request.integer("num");
    if (!item || count <= 0 || item->integer("count") < count) return reply.refuse(Refusal::NoItems);

    int itemId = item->integer("itemId");
    auto* effect = Dictionary::create();
    ItemUse use{*itemFor(itemId), count, request, *effect, reply};
    if (!applyItem(server, use)) {
        if (!reply.isRefusal()) reply.refuse(Refusal::ItemOfNoUse);
        return;
    }
    tellDeed(server, {Deed::ItemUsed, itemId, count});
    city.takeItem(*item, count);
    reply.set("itemId", itemId);
    reply.set("count", item->integer("count"));
    reply.set("itemEffectObj", effect);
}

/// Gold buys what the store has, and the alliance's points what its shop has.
void buy(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    int itemId = request.integer("itemId"), count = request.integer("num");
    bool withGold = request.integer("gold") != 0;
    int64_t price = itemFor(itemId)->integer64(withGold ? "price" : "price_all") * count;
    auto& alliance = *server.player()->dictionary("alliance");
    if (count <= 0 || price <= 0) return reply.refuse(Refusal::NotSold);
    if (withGold ? !city.takeGold(price) : alliance.integer64("accPoint") < price) return reply.refuse(Refusal::NoGold);
    if (!withGold) addTo(alliance, "accPoint", -price);
    tellDeed(server, {Deed::ItemBought, itemId, count});
    reply.set("item", city.addItem(itemId, count).clone());
    if (withGold) reply.set("remainGold", city.gold());
    else reply.set("accPoint", alliance.integer64("accPoint"));
}

/// Spends the item that a change of name or portrait needs, or its price. False when the player can't pay.
bool payWith(ServerCity& city, int itemId, Reply& reply) {
    auto* item = city.item(itemId);
    bool isPaid = (item && city.takeItem(*item, 1)) || city.takeGold(itemFor(itemId)->integer64("price"));
    if (isPaid) reply.set("gold", city.gold());
    else reply.refuse(Refusal::NoGold);
    return isPaid;
}

void changeUser(PracticeServer& server, const char* key, const std::string& value, int itemId, Reply& reply) {
    ServerCity city(server);
    if (value.empty()) return reply.refuse(Refusal::NameMissing);
    if (payWith(city, itemId, reply)) server.player()->dictionary("user")->set(key, value);
}

const Answers answers([](PracticeServer& server) {
    defineItemUse(server, {ToolType::Resource}, useResource);
    defineItemUse(server, {ToolType::Status}, useStatus);
    defineItemUse(server, {chests}, openChest);
    addBonusSource(server, statusBonus);
    addBonusSource(server, [](PracticeServer& server, int effect) { return bonusIn(vipLevelOf(server).text("effect"), effect); });
    server.on("item.use", useItem);
    server.on("item.buy", buy);
    server.on("user.modify.nickName", [&server](const Dictionary& request, Reply& reply) {
        changeUser(server, "name", request.text("nickName"), ItemId::Rename, reply);
    });
    server.on("pic.change", [&server](const Dictionary& request, Reply& reply) {
        changeUser(server, "pic", request.text("pic"), ItemId::Portrait, reply);
    });
    // The end of a status, by itself or because the player wants the city's usual look again
    for (auto* command : {"effects.remove", "status.remove"}) {
        server.on(command, [&server](const Dictionary& request, Reply&) {
            server.player()->dictionary("effectState")->remove(request.text("statusId"));
        });
    }
});

}  // namespace
