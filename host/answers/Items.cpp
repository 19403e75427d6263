/*
 * Answers the requests that use or buy items and those that change the player's name or portrait.
 * `use` checks the stack, lets the handler for the item's kind change the player's records, and
 * takes the items away only after that handler has reported success. The handlers gather what
 * changed in an effect record for the answer, and push refreshes beside it where goods or
 * gold-like stores grow. They keep no state of their own: everything lives in the server's player
 * record, reached directly or through a ServerCity made for the request.
 */
#include "engine/system/Clock.h"
#include "game/base/LocalController.h"
#include "game/base/Strings.h"
#include "game/items/ChestUseView.h"
#include "game/items/ItemId.h"
#include "game/models/ResourceInfo.h"
#include "game/models/ToolInfo.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <algorithm>

using namespace engine;

namespace {

// In milliseconds: `useStatus` adds seconds times 1000 to it.
int64_t now() { return Clock::shared().wallTime(); }

// A negative amount subtracts. There is no lower bound, so the caller has to compare first, as
// `buy` does with the alliance's points.
void add(Dictionary& store, const char* name, int64_t amount) { store.set(name, store.integer64(name) + amount); }

/// Tells the game of a new amount of an item.
void tellOf(const Dictionary& item, Reply& reply) { reply.push("push.item.add", dynamic_cast<Dictionary*>(item.clone())); }

// The push carries the stock after the gift, so the giving has to come first.
void giveResource(ServerCity& city, int type, int64_t amount, Reply& reply) {
    city.give(type, amount);
    reply.push("push.city.refresh", city.resources());
}

/// What using a resource item changes besides the storehouse, as the game reads it; false for a kind of no use.
bool useResource(PracticeServer& server, const Dictionary& kind, int count, Dictionary& effect, Reply& reply) {
    // Values of `type2` that stand beside those of Resource. Both share one switch, so a number
    // used twice would not compile.
    enum { VipPoints = 11, Stamina = 13, Militia = 17 };
    ServerCity city(server);
    auto& world = *server.player()->dictionary("world");
    // A pack of 1000 used three times gives 3000.
    int64_t amount = kind.integer64("para") * count;
    // Adds the amount up to a limit and reports the result: with 90, an amount of 20 and a limit
    // of 100 the player ends at 100, and the rest is lost. The time is only reported, not changed.
    auto raise = [&](const char* force, const char* time, int64_t most) {
        world.set(force, std::min(world.integer64(force) + amount, most));
        effect.set(force, world.integer64(force));
        effect.set(time, world.integer64(time));
    };
    switch (int type = kind.integer("type2")) {
        case Resource::Wood:
        case Resource::Stone:
        case Resource::Iron:
        case Resource::Food: giveResource(city, type, amount, reply); return true;
        case Stamina:
            raise("stamina", "lastStaminaTime", server.player()->dictionary("dataConfig")->integer64("monster_count"));
            return true;
        // Militia has no limit from the settings; this bound just keeps the figure within an int.
        case Militia: raise("militia_man", "lastMilitiaManTime", INT_MAX); return true;
        case VipPoints:
            add(*server.player()->dictionary("vip"), "score", amount);
            effect.set("vip", server.player()->dictionary("vip")->clone());
            return true;
        default: return false;
    }
}

/// Starts a status, or lengthens it. It takes the place of the others of its family.
bool useStatus(PracticeServer& server, const Dictionary& kind, int count, Dictionary& effect) {
    // Only the first id counts: "50;60" starts status 50.
    auto id = CCCommonUtils::split(kind.text("para"), ";").front();
    auto* status = itemFor(id);
    // Returns before anything has changed, so `use` can refuse and the player keeps his items.
    if (!status->has("group")) return false;
    auto& running = *server.player()->dictionary("effectState");
    for (auto& other : running.keys()) {
        // The family is the group without its last two digits: 1203 and 1207 both give 12 and
        // replace each other, while 1301 gives 13 and stays. The status itself is left out,
        // because it is to be lengthened, and so are those whose time is over.
        bool isReplaced = other != id && running.integer64(other) > now() &&
                          itemFor(other)->integer("group") / 100 == status->integer("group") / 100;
        if (!isReplaced) continue;
        running.remove(other);
        effect.set("oldStatus", other);
    }
    // Time is added to the later of the old end and now. With ten minutes left, two items of 3600
    // seconds end in two hours and ten minutes; a status that ended yesterday counts from now, or
    // part of the new time would already be gone.
    running.set(id, std::max(running.integer64(id), now()) + status->integer64("time") * count * 1000);

    auto* times = Dictionary::create();
    times->set("startTime", now());
    times->set(id, running.integer64(id));
    effect.set("effectState", times);
    // A status without an effect number has no bonus to report, yet it has been started, so this
    // is a success.
    if (status->integer("effNum") == 0) return true;
    auto* bonus = Dictionary::create();
    bonus->set("effNum", status->integer("effNum"));
    bonus->set("effVal", status->integer("effVal"));
    bonus->set("stateId", id);
    auto* bonuses = Array::create();
    bonuses->add(bonus);
    effect.set("status", bonuses);
    return true;
}

// Gives what is in the chests, by the kind of each reward. The contents are asked for by item id
// alone and describe one chest, so each amount is multiplied by the count. An item without
// contents changes nothing and returns false.
bool openChest(PracticeServer& server, int itemId, int count, Dictionary& effect, Reply& reply) {
    ServerCity city(server);
    auto* contents = city.contentsOf(itemId);
    if (!contents) return false;
    for (auto& object : *contents) {
        auto& reward = dynamic_cast<Dictionary&>(*object);
        int type = reward.integer("type");
        // For an item, `value` is a record with id and number; for gold and resources it is a
        // plain number. This pointer is therefore used in the item branch only.
        auto* item = reward.dictionary("value");
        if (type == Resource::Item) {
            tellOf(city.addItem(item->integer("id"), item->integer("num") * count), reply);
        } else if (type == Resource::Gold) {
            // Taking a negative amount gives gold: a reward of 50 from two chests takes -100.
            city.takeGold(-reward.integer64("value") * count);
            effect.set("remainGold", city.gold());
        } else {
            giveResource(city, type, reward.integer64("value") * count, reply);
        }
    }
    reply.set("reward", contents->clone());
    return true;
}

// Uses some items of one stack. The answer holds what is left of the stack and the effect record
// that the handler has filled.
void use(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* item = city.itemCalled(request.text("uuid"));
    int count = request.integer("num");
    // The count is tested on its own, since a negative one would pass the comparison with the
    // stack.
    if (!item || count <= 0 || item->integer("count") < count) return reply.refuse("102198");

    int itemId = item->integer("itemId");
    auto* kind = itemFor(itemId);
    auto* effect = Dictionary::create();
    // Chooses the handler by the item's type. False, also for a type without a handler, means that
    // the items must not be taken.
    auto takesEffect = [&] {
        switch (kind->integer("type")) {
            case ToolType::Resource: return useResource(server, *kind, count, *effect, reply);
            case ToolType::Status: return useStatus(server, *kind, count, *effect);
            case ChestUseView::itemType: return openChest(server, itemId, count, *effect, reply);
            default: return false;
        }
    };
    if (!takesEffect()) return reply.refuse("item_no_use");
    // Comes after the effect, so that an item of no use isn't spent. The record is read again
    // below for the new count, so it has to outlast its last item.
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
    // The two currencies have a price column each. A price of 50 and a count of 3 make 150; a
    // price of 0 means that the item isn't sold for this currency, and is refused below.
    int64_t price = itemFor(itemId)->integer64(withGold ? "price" : "price_all") * count;
    auto& alliance = *server.player()->dictionary("alliance");
    if (count <= 0 || price <= 0) return reply.refuse("item_not_sold");
    // `takeGold` tests and pays in one step, whereas points are only compared here and subtracted
    // in the next line. A refusal thus leaves both untouched.
    if (withGold ? !city.takeGold(price) : alliance.integer64("accPoint") < price) return reply.refuse("E100001");
    if (!withGold) add(alliance, "accPoint", -price);
    reply.set("item", city.addItem(itemId, count).clone());
    if (withGold) reply.set("remainGold", city.gold());
    else reply.set("accPoint", alliance.integer64("accPoint"));
}

/// Spends the item that a change of name or portrait needs, or its price. False when the player can't pay.
bool payWith(ServerCity& city, int itemId, Reply& reply) {
    // The item goes first: gold is asked for only when there is no such item or it can't be taken.
    // The answer holds the gold in both cases, changed or not.
    auto* item = city.item(itemId);
    bool isPaid = (item && city.takeItem(*item, 1)) || city.takeGold(itemFor(itemId)->integer64("price"));
    if (isPaid) reply.set("gold", city.gold());
    else reply.refuse("E100001");
    return isPaid;
}

// Sets one entry of the player's `user` record against payment. An empty value is refused before
// paying, so it costs nothing. When the payment fails, `payWith` has already written the refusal.
void changeUser(PracticeServer& server, const char* key, const std::string& value, int itemId, Reply& reply) {
    ServerCity city(server);
    if (value.empty()) return reply.refuse("name_missing");
    if (payWith(city, itemId, reply)) server.player()->dictionary("user")->set(key, value);
}

// Ties the command names to the handlers. Some lambdas hold the server by reference, so it has to
// live as long as its handlers.
const Answers answers([](PracticeServer& server) {
    server.on("item.use", use);
    server.on("item.buy", buy);
    server.on("user.modify.nickName", [&server](const Dictionary& request, Reply& reply) {
        changeUser(server, "name", request.text("nickName"), ItemId::Rename, reply);
    });
    server.on("pic.change", [&server](const Dictionary& request, Reply& reply) {
        changeUser(server, "pic", request.text("pic"), ItemId::Portrait, reply);
    });
    // The end of a status, by itself or because the player wants the city's usual look again
    for (auto* command : {"effects.remove", "status.remove"}) {
        // Drops the status whatever time it has left, and puts nothing into the answer.
        server.on(command, [&server](const Dictionary& request, Reply&) {
            server.player()->dictionary("effectState")->remove(request.text("statusId"));
        });
    }
});

}  // namespace
