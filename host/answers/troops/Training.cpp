/*
 * Trains, promotes, strengthens and dismisses soldiers, and builds forts. What costs something
 * goes through obstacleTo, which checks type and number, then a bill, which settle takes or
 * refuses. Trained soldiers are at home as soon as the bill is settled, while forts wait under
 * "train" in their record until their queue ends in endBatch. That function serves the training
 * queues as well, and adds the batch or refunds a part of it. Refusals come before the payment,
 * and units change after it, so a refused order leaves the numbers of soldiers and forts alone.
 */
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/troops/TroopRules.h"
#include "host/answers/troops/Troops.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <cmath>

using namespace engine;

namespace Refusal {
constexpr auto NoMilitia = "training_no_militia";
constexpr auto NoSoldiers = "training_no_soldiers";
constexpr auto WallIsFull = "training_wall_full";
constexpr auto Strongest = "training_strongest";
}  // namespace Refusal

namespace {

// Also keeps products within reason: a price of 5,000 gives at most 5,000,000,000, too much for 32
// bits but not for the 64 used here.
constexpr int largestOrder = 1'000'000;

/// What an order takes.
struct Bill {
    Ref<Dictionary> resources = Dictionary::create();
    // Stays 0 for all but training, where each soldier takes one.
    int64_t militia = 0;
    // Stays 0, like the number of items, for a type without readable gear.
    int itemId = 0;
    int64_t items = 0;
};

/// The item of which each soldier of a type needs some, and how many.
std::tuple<int, int64_t> gearOf(const Dictionary& type) {
    // A text of "200;3" means three of item 200 for each soldier. What can't be read counts as no
    // gear.
    return fieldsIn<int, int64_t>(type.text("item"), ";", rows::OrMore).value_or(std::tuple(0, 0));
}

// Kept as a fraction; the callers round up only after multiplying by the number of items.
double goldPriceOf(int itemId) { return rowFor(itemId)->number("price_hot"); }

// For 100 of a type with 30 wood and gear "200;2" this gives 3,000 wood and 200 of item 200.
// Militia is left at 0, since forts and promotions use this bill as well; endBatch uses it to work
// out a refund.
Bill billFor(const Dictionary& type, int64_t count) {
    Bill bill;
    for (auto* resource : {"wood", "food", "iron"}) bill.resources->set(resource, type.integer64(resource) * count);
    auto [itemId, each] = gearOf(type);
    bill.itemId = itemId;
    bill.items = each * count;
    return bill;
}

/// Takes all that a bill lists, if need be with gold for what is missing, and tells what is left. False after a refusal.
bool settle(PracticeServer& server, const Bill& bill, bool buysMissing, Reply& reply) {
    ServerCity city(server);
    auto& world = worldOf(server);
    // Null when the player has none of the item. All of them then count as missing.
    auto* item = city.item(bill.itemId);
    int64_t militia = std::min(bill.militia, world.integer64("militia_man"));
    int64_t items = std::min(bill.items, item ? item->integer64("count") : 0);
    // Rounded up once for all missing items, not for each: with 3 of 10 in store at 0.25 gold, 7 *
    // 0.25 = 1.75 becomes 2 gold. Each missing militia man adds "k5" gold.
    int64_t goldForOthers = int64_t(std::ceil(double(bill.items - items) * goldPriceOf(bill.itemId))) +
                            (bill.militia - militia) * server.settings().dictionary("player_max")->integer64("k5");
    // Without leave to buy, a shortage that would cost gold refuses the order. The reason given is
    // the first that fits: militia, then items, then resources.
    if (!buysMissing && city.goldForMissing(*bill.resources) + goldForOthers > 0)
        reply.refuse(militia < bill.militia ? Refusal::NoMilitia : items < bill.items ? Refusal::NoItems : Refusal::NoResources);
    else if (!city.payWithGoldFor(*bill.resources, goldForOthers)) reply.refuse(Refusal::NoGold);
    if (reply.isRefusal()) return false;

    update(*reply.params, *city.resources());
    reply.set("gold", city.gold());
    // Takes only the militia that was at hand, as gold has paid for the rest. The same goes for
    // the items below.
    if (bill.militia > 0) reply.set("militia_man", addTo(world, "militia_man", -militia));
    if (item && city.takeItem(*item, int(items))) reply.set("dec", copyOf(*item));
    return true;
}

/// Why so many of a type can't be ordered; null when they can. Its "building" ends in the level that the barracks need,
/// for forts, too.
const char* obstacleTo(PracticeServer& server, const Dictionary* type, int64_t count) {
    // Catches a null type, so callers may use the type once this returns null.
    if (!type || count < 1 || count > largestOrder) return Refusal::BadRequest;
    // A "building" of 402012 asks for barracks of level 12.
    return ServerCity(server).hasBuilding(BuildingType::Barracks, type->integer("building") % 100) ? nullptr
                                                                                                   : Refusal::BuildingsFirst;
}

void train(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* type = soldiersOf(server, request.text("id"));
    int64_t count = request.integer64("num");
    if (auto* obstacle = obstacleTo(server, type, count)) return reply.refuse(obstacle);
    auto bill = billFor(*type, count);
    // Set here and not in billFor, because only training uses up militia.
    bill.militia = count;
    if (!settle(server, bill, request.integer("max") == 1, reply)) return;
    // No queue is started: the soldiers are there at once, and the "free" in the reply already
    // counts them.
    addUnits(server, *type, count);
    reply.set("free", type->integer64("free"));
    tellDeed(server, {Deed::SoldiersTrained, type->integer("id"), count});
}

/// What a promotion takes: wood for the difference, and the new gear less what the old is worth.
Bill billForPromotion(const Dictionary& from, const Dictionary& to, int64_t count) {
    Bill bill = billFor(to, count);
    // Replaces all resources of the new type's bill. From 120 to 150 wood, 10 soldiers take 300; a
    // type that needs less wood takes none, but gives none back.
    bill.resources = recordOf({{"wood", std::max<int64_t>(to.integer64("wood") - from.integer64("wood"), 0) * count}});
    auto [oldItem, oldEach] = gearOf(from);
    // Old gear counts by its value in gold. If 10 soldiers need 4 new items each at 2 gold and had
    // 3 old ones each at 1 gold, 40 - 30 * 1 / 2 leaves 25 items. Old gear worth more than the new
    // brings the number to 0, not below. Without a price for the new item there is nothing to
    // divide by, and the full number stands.
    if (double price = goldPriceOf(bill.itemId); price > 0)
        bill.items = std::max<int64_t>(
            int64_t(std::ceil(double(bill.items) - double(count * oldEach) * goldPriceOf(oldItem) / price)), 0);
    return bill;
}

void promote(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto *from = soldiersOf(server, request.text("oldArmyId")), *to = soldiersOf(server, request.text("newArmyId"));
    int64_t count = request.integer64("num");
    if (auto* obstacle = obstacleTo(server, to, count)) return reply.refuse(obstacle);
    // obstacleTo has checked only the new type, so a missing old one has to be caught here, before
    // its rank is read.
    bool isSameLine = from && from->integer("position") == to->integer("position") &&
                      from->integer("type") == to->integer("type");
    if (!isSameLine || from->integer("rank") >= to->integer("rank")) return reply.refuse(Refusal::BadRequest);
    if (from->integer64("free") < count) return reply.refuse(Refusal::NoSoldiers);
    if (!settle(server, billForPromotion(*from, *to, count), request.flag("useGold"), reply)) return;
    // Uses addTo and not addUnits, which would change the power as well. The power follows below
    // in one sum: 100 soldiers who go from 1.5 to 2.25 add 75.
    reply.set("oldSoldierfree", addTo(*from, "free", -count));
    reply.set("newSoldierfree", addTo(*to, "free", count));
    addPower(server, Power::Army, std::llround(double(count) * (to->number("power") - from->number("power"))));
}

void strengthen(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* type = soldiersOf(server, request.text("id"));
    if (auto* obstacle = obstacleTo(server, type, 1)) return reply.refuse(obstacle);
    // The stone for each step, found by the present level: with "100;200;300" a type at level 1
    // pays 200, and one at level 3 can go no further.
    auto prices = numbersIn<int64_t>(type->text("strong"), ";");
    if (size_t(type->integer("level")) >= prices.size()) return reply.refuse(Refusal::Strongest);
    Bill bill{recordOf({{"stone", prices[size_t(type->integer("level"))]}})};
    // Gold can't make up for missing stone here.
    if (!settle(server, bill, false, reply)) return;

    int64_t level = addTo(*type, "level", 1), step = rowFor(type->text("id"))->integer64("next_attack_add");
    // Worked out anew from the level, not added to the old values: at level 3 with a step of 5
    // each becomes 15, and the next one 20.
    for (auto* bonus : {"attack_add", "defence_add", "health_add", "curr_attack_add"}) type->set(bonus, level * step);
    type->set("next_attack_add", (level + 1) * step);
    reply.set("army", copyOf(*type));
}

// Serves soldiers and forts, whichever record the caller has found. Only those at home can go, and
// the negative count lowers the player's power with them.
void dismiss(PracticeServer& server, Dictionary* type, int64_t count, Reply& reply) {
    if (!type || count < 1) return reply.refuse(Refusal::BadRequest);
    if (type->integer64("free") < count) return reply.refuse(Refusal::NoSoldiers);
    addUnits(server, *type, -count);
    reply.params = countsOf(*type);
}

int64_t roomOnWall(PracticeServer& server) {
    auto* wall = ServerCity(server).bestBuilding(BuildingType::Wall);
    // Each fort takes one place, whatever its type: a wall for 500 with a bonus of 100 and 250
    // forts has room for 350. Without a wall only the bonus counts.
    auto room = int64_t((wall ? wall->number("para1") : 0) + bonusOf(server, Effect::FortCapacity));
    for (auto& forts : recordsIn(*server.player()->array("fort"))) room -= forts->integer64("free");
    return room;
}

void buildForts(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* type = fortsOf(server, request.text("id"));
    auto* workshop = city.bestBuilding(BuildingType::Forts);
    int64_t count = request.integer64("num");
    if (auto* obstacle = obstacleTo(server, type, count)) return reply.refuse(obstacle);
    if (!workshop) return reply.refuse(Refusal::BuildingMissing);
    if (count > roomOnWall(server)) return reply.refuse(Refusal::WallIsFull);
    auto& queue = city.openQueue(QueueType::Fort);
    if (city.isBusy(queue)) return reply.refuse(Refusal::QueueBusy);
    // Comes after all other checks, so that an order refused for another reason costs nothing.
    if (!settle(server, billFor(*type, count), request.flag("gold") || request.integer("max") == 1, reply)) return;

    city.start(
        queue, recordOf({{"itemId", type->integer("id")}}),
        fortSeconds(count * type->integer64("time"), workshop->integer("para2"), float(bonusOf(server, Effect::FortSpeed))));
    // The queue's work holds only the id, so the number is kept in the fort's record, where
    // endBatch finds it. "finish" can be read only after the start above.
    auto* batch = recordOf({{"train", count}, {"finish", queue.integer64("updateTime")}});
    update(*type, *batch);
    update(*reply.params, *batch);
    reply.set("queue", copyOf(queue));
}

/// Takes the batch out of training. The game hears of it however its queue has ended.
void endBatch(PracticeServer& server, const Dictionary& work, bool isDone, Reply& reply) {
    auto id = work.text("itemId");
    // The work doesn't tell forts from soldiers, so the id is looked up among the forts first.
    bool isFort = fortsOf(server, id);
    auto* type = isFort ? fortsOf(server, id) : soldiersOf(server, id);
    if (!type) return;
    // Must be read before the next line clears it, as both outcomes need it.
    int64_t count = type->integer64("train");
    update(*type, *recordOf({{"train", 0}, {"finish", 0}}));
    if (isDone) {
        addUnits(server, *type, count);
        tellDeed(server, {isFort ? Deed::TrapsBuilt : Deed::SoldiersTrained, type->integer("id"), count});
    } else {
        // The price wasn't stored with the work, so it is worked out again from type and number.
        // Only resources are refunded, not gear.
        ServerCity(server).refundHalf(*billFor(*type, count).resources);
    }
    reply.set("free", type->integer64("free"));
    server.push("army.up", recordOf({{isFort ? "fort" : "army", listOf({copyOf(*type)})}}));
    server.push("army.info", recordOf({{isFort ? "fort" : "soldiers", listOf({countsOf(*type)})}}));
}

void collect(PracticeServer& server, const Dictionary& request, Reply& reply) {
    finishOnRequest(server, request.text("uuid"), request.integer("id"), reply);
}

const Answers answers([](PracticeServer& server) {
    defineWork(
        server, {QueueType::Training, QueueType::Training2, QueueType::Training3, QueueType::Training4, QueueType::Fort},
        {.finish = [](PracticeServer& server, const Dictionary& work, Reply& reply) { endBatch(server, work, true, reply); },
         .cancel = [](PracticeServer& server, const Dictionary& work, Reply& reply) { endBatch(server, work, false, reply); }});
    server.on("army.cd", train);
    server.on("army.promote", promote);
    server.on("army.add", strengthen);
    for (auto* command : {"fort.build", "fort.cd"}) server.on(command, buildForts);
    for (auto* command : {"army.complete", "fort.build.done"}) server.on(command, collect);
    // Dismissing needs a record, not an id, so this command looks among the soldiers and the next
    // one among the forts.
    server.on("army.fire", [&server](const Dictionary& request, Reply& reply) {
        dismiss(server, soldiersOf(server, request.text("id")), request.integer64("num"), reply);
    });
    server.on("fort.destory", [&server](const Dictionary& request, Reply& reply) {
        dismiss(server, fortsOf(server, request.text("id")), request.integer64("num"), reply);
    });
});

}  // namespace
