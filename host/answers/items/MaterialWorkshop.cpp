/*
 * Keeps a line of item orders and works them off one at a time. An order is appended to the list
 * in the work record of the material queue, and begins at once if the list was empty. When the
 * time is up, collect hands the work to finishWork, and finish adds the item and begins the next
 * order. Waiting orders can be withdrawn, and more places can be bought up to a limit.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/lord/LordLevels.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/items/ToolInfo.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Paying.h"
#include "host/server/player/User.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;
using CCCommonUtils::splitString;

// The workshop makes one item after the other, for nothing but time. Its work's "allId" lists them: first the one in the making.

namespace Refusal {
constexpr auto WorkshopFull = "workshop_full";
}

namespace {

using Orders = std::vector<std::string>;

Dictionary& queueOf(PracticeServer& server) { return ServerCity(server).openQueue(QueueType::Material); }
Dictionary& workOf(PracticeServer& server) { return *queueOf(server).dictionary("itemObj"); }
// Order depends on an empty text giving no entries: it begins work only if its own entry is then
// the only one.
Orders ordersIn(const Dictionary& work) { return splitString(work.text("allId"), ";"); }
void setOrders(Dictionary& work, const Orders& orders) { work.set("allId", joined(orders, ";")); }
// The item in the making takes up a place too. With nothing stored there is still one place.
int placesOf(PracticeServer& server) { return std::max(choicesOf(server).integer("materialBackup"), 1); }

/// Begins the first of the orders. `start` lies in the past when the item before was ready long before it was collected.
void begin(PracticeServer& server, const Orders& orders, int64_t start) {
    ServerCity city(server);
    auto* workshop = city.bestBuilding(BuildingType::MaterialWorkshop);
    // "para1" is a speed bonus in percent: 600 seconds with a bonus of 50 become 60000 / 150 =
    // 400. Without a workshop the bonus is 0, which happens because order also accepts the dragon
    // farm.
    int64_t seconds = ToolInfo(rowFor(orders.front())).make2 * 100 / (100 + (workshop ? workshop->integer("para1") : 0));
    int64_t end = start + seconds * ServerTime::second;
    auto* work = recordOf({{"itemId", orders.front()}, {"para", 1}, {"end", end}});
    // The new work carries the whole list, with its own item first; without this the waiting
    // orders would be lost.
    setOrders(*work, orders);
    city.start(queueOf(server), work, seconds);
    // Must follow city.start, which is told only the length and not the start. These times put the
    // work where it belongs when `start` lies in the past.
    update(queueOf(server), *recordOf({{"startTime", start}, {"updateTime", end}}));
}

void order(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto itemId = request.text("itemId");
    ServerCity city(server);
    if (!city.hasBuilding(BuildingType::MaterialWorkshop, 1) && !city.hasBuilding(DragonBuilding::Farm, 1))
        return reply.refuse(Refusal::BuildingMissing);
    // Only items with a "make1" above zero can be ordered.
    if (ToolInfo(rowFor(itemId)).make1 <= 0) return reply.refuse(Refusal::BadRequest);
    auto orders = ordersIn(workOf(server));
    if (std::ssize(orders) >= placesOf(server)) return reply.refuse(Refusal::WorkshopFull);
    orders.push_back(itemId);
    // An order behind others changes only the list; the running work keeps its times.
    if (orders.size() == 1) begin(server, orders, ServerTime::now());
    else setOrders(workOf(server), orders);
    reply.set("queue", copyOf(queueOf(server)));
}

void withdraw(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto orders = ordersIn(workOf(server));
    int place = request.integer("index");
    // Index 0 is the item in the making and cannot be withdrawn. With three orders, 1 and 2 are
    // accepted.
    if (place < 1 || place >= std::ssize(orders)) return reply.refuse(Refusal::NotFound);
    orders.erase(orders.begin() + place);
    setOrders(workOf(server), orders);
    reply.params = copyOf(queueOf(server));
}

/// Sells another place. The prices stand in the rows of the lord's first levels.
void buyPlace(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int mostPlaces = 6;
    int places = placesOf(server);
    // The row is that of the number of places owned now, so the third place is priced in row 2. A
    // row without a readable price is refused like the limit.
    auto price = fieldsIn<int, int64_t>(LordLevels::rowOf(places).text("queue_unlock"), "|");
    if (places >= mostPlaces || !price) return reply.refuse(Refusal::LimitReached);
    // The request names the number of places it leads to. With two places it must say 3, so the
    // same request sent twice cannot buy two.
    if (request.integer("num") != places + 1) return reply.refuse(Refusal::BadRequest);
    auto [resource, amount] = *price;
    // A null from pay means that the price was paid; otherwise it is the reason to refuse.
    if (auto* refusal = pay(server, resource, amount)) return reply.refuse(refusal);
    choicesOf(server).set("materialBackup", places + 1);
    reply.set("materialBackup", places + 1);
    reply.set("gold", ServerCity(server).gold());
    update(*reply.params, *ServerCity::priceOf(fmt::format("{};{}", resource, amount)));
}

void finish(PracticeServer& server, const Dictionary& work, Reply& reply) {
    int itemId = work.integer("itemId");
    reply.set("add", copyOf(ServerCity(server).addItem(itemId, 1)));
    tellDeed(server, {Deed::ItemMade, itemId});
    // The next item counts from when this one was ready, not from when it was collected. If it was
    // ready at 8:00 and collected at 10:00, a next item of one hour is ready too, since 9:00. Work
    // ended ahead of its time has its end in the future, so now() is taken instead.
    if (auto orders = ordersIn(work); orders.size() > 1)
        begin(server, {orders.begin() + 1, orders.end()}, std::min(work.integer64("end"), ServerTime::now()));
    reply.set("queue", copyOf(queueOf(server)));
}

void collect(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto& queue = queueOf(server);
    if (queue.text("uuid") != request.text("quuid") || !city.isBusy(queue)) return reply.refuse(Refusal::QueueIdle);
    // Time must have run out; collecting never shortens it.
    if (city.secondsLeft(queue) > 0) return reply.refuse(Refusal::QueueBusy);
    finishWork(server, queue, reply);
}

/// The part of the item's price that is still to be made.
int64_t goldForItem(PracticeServer& server, int64_t seconds) {
    ToolInfo item(rowFor(workOf(server).text("itemId")));
    // The full price is for "make2", the time without the workshop's bonus. With a price of 90 for
    // 600 seconds, 200 seconds left cost 30. The result is at least 1, and a "make2" of 0 does not
    // divide by zero.
    return std::max<int64_t>(std::llround(double(item.make3) * double(seconds) / std::max(item.make2, 1)), 1);
}

const Answers answers([](PracticeServer& server) {
    defineWork(server, {QueueType::Material}, {.finish = finish, .goldForRest = goldForItem});
    server.on("create.tool", order);
    server.on("rm.tool", withdraw);
    server.on("tool.queue.buy", buyPlace);
    server.on("havest.tool", collect);
});

}  // namespace
